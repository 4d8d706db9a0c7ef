/*
 * Switches the listed graphics between a grey look and their normal one. OnCreated sorts them once
 * into images, which take the shared grey material, and labels, which take a grey text colour;
 * SetGray then goes through both lists.
 */
using Zelk.Canvases;
using Zelk.Graphics;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Greys a widget that is disabled, claimed or locked, and brings its colours back.</summary>
public sealed class SetGrayMat : Component
{
    private static Material? _gray;

    [Authored] private List<Graphic> needGrayList = [];
    private readonly List<Image> imageList = [];
    private readonly List<(Label Label, Color OriginColor)> textLabelList = [];

    static SetGrayMat() => Statics.Register(typeof(SetGrayMat), static () => _gray = null);

    /// <summary>Draws a picture in grey.</summary>
    public static Material? GrayMaterial => _gray ??= AssetSystem.Load<Material>("GrayMaterial");

    [Authored] public Color TextGrayColor { get; set; } = new(0, 0, 0, 0.5f);

    public void SetGray(bool isGray)
    {
        // SetGray may come before creation, when both lists would still be empty.
        EnsureCreated();
        foreach (var image in imageList)
            image.Material = isGray ? GrayMaterial : null;
        foreach (var (label, originColor) in textLabelList)
            label.Color = isGray ? TextGrayColor : originColor;
    }

    protected override void OnCreated()
    {
        // Labels keep their colour with alpha 1, so one authored at 0.3 comes back opaque.
        foreach (var graphic in needGrayList)
            if (graphic is Image image) imageList.Add(image);
            else if (graphic is Label label) textLabelList.Add((label, label.Color with { A = 1 }));
    }
}
