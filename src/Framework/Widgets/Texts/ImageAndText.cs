using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Layouts;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A centred line of texts and pictures, made from one text whose parts are separated by "|"; a part that begins with "#" is the next picture.</summary>
public sealed class ImageAndText : Component
{
    /// <summary>Puts a picture between two texts.</summary>
    public const string ConstParam = "|#Image|";

    private Label Text_text = null!;

    /// <summary>Pictures have half their own size, instead of half the size of a new picture.</summary>
    [Authored] private bool isNativeImage;

    public void SetContent(string text, IReadOnlyList<Sprite?> sprites) => SetContent(text, null, sprites);

    public void SetContent(string text, Vector2 size, IReadOnlyList<Sprite?> sprites) => SetContent(text, (Vector2?)size, sprites);

    protected override void OnCreated()
    {
        if (GetComponent<RowLayout>() == null) SceneObject.AddComponent<RowLayout>().Align = new(0.5f);
        if (GetComponent<SizeFitter>() == null) SceneObject.AddComponent<SizeFitter>().Width = Fit.Preferred;
    }

    private void SetContent(string text, Vector2? size, IReadOnlyList<Sprite?> sprites)
    {
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
            if (Transform.Children[i].SceneObject is { IsActive: true } shown)
                shown.Destroy();
        var pictures = 0;
        foreach (var part in text.Split('|'))
            if (part.StartsWith('#')) AddPicture(pictures < sprites.Count ? sprites[pictures++] : null, size);
            else if (part.Length > 0) AddText(part);
        Transform.LocalScale = Vector3.One;
    }

    private void AddPicture(Sprite? sprite, Vector2? size)
    {
        var made = SceneObject.CreateRect("Image");
        made.Transform.SetParent(Transform);
        var image = made.AddComponent<Image>();
        image.Sprite = sprite;
        if (isNativeImage) image.SetNativeSize();
        image.Rect.Size = size ?? image.Rect.Size / 2;
    }

    private void AddText(string part)
    {
        var label = Text_text.Clone(Transform);
        label.SceneObject.SetActive(true);
        label.Enabled = true;
        label.Text = part;
        label.Transform.LocalScale = Vector3.One;
        var fitter = label.GetComponent<SizeFitter>() ?? label.SceneObject.AddComponent<SizeFitter>();
        fitter.Width = Fit.Preferred;
    }
}
