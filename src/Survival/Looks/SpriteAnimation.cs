using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>Plays a clip of a sheet on the sprite below its object.</summary>
public sealed class SpriteAnimation : Component
{
    private const float DepthOfOrder = -0.1f;

    private WorldSprite? spriteRenderer;
    private AnimationClipData? data;
    private int currentFrame;
    private float timer;
    private float frameSeconds;

    public bool IsInit { get; private set; }

    /// <param name="monsterName">The sheet, which decides who is drawn over whom.</param>
    /// <param name="clip">What it shows, from its first picture on.</param>
    public void OnInit(string monsterName, AnimationClipData clip)
    {
        (data, currentFrame, timer, frameSeconds, IsInit) = (clip, 0, 0, 1f / clip.frameRate, true);
        var order = MowSorting.GetUnitOrder(monsterName);
        if (spriteRenderer != null)
        {
            spriteRenderer.FlipX = clip.isFlipX;
            spriteRenderer.SortingOrder = order;
        }
        var place = Transform.Position;
        Transform.Position = place with { Z = (order - MowSorting.UnitOrderInit) * DepthOfOrder };
    }

    protected override void OnCreated() => spriteRenderer = SceneObject.GetComponentInTree<WorldSprite>(includeInactive: true);

    protected override void OnUpdate()
    {
        if (data == null || spriteRenderer == null) return;
        timer += Clock.Delta;
        if (timer < frameSeconds) return;
        timer = 0;
        if (++currentFrame >= data.sprites.Length) currentFrame = data.isLoop ? 0 : data.sprites.Length - 1;
        spriteRenderer.Sprite = data.sprites[currentFrame];
    }
}
