/*
 * Compares the authored clip name and direction with the last pair shown on each update, and on a
 * change fetches the clip from AnimationManager and starts it on the SpriteAnimation in its tree.
 */
namespace GameFramework;

/// <summary>Shows one clip of a sheet, to look at it.</summary>
public sealed class TestPlayAnimation : Component
{
    private SpriteAnimation? spriteAnimation;
    private string curAnimName = "";

    [Authored] public string AssetName { get; set; } = "Monster_01";

    [Authored] public MowMonsterAnimationName AnimName { get; set; }

    [Authored] public DirectionIndex Index { get; set; }

    protected override void OnCreated() => spriteAnimation = SceneObject.GetComponentInTree<SpriteAnimation>();

    protected override void OnUpdate()
    {
        if (AnimName == MowMonsterAnimationName.none) return;
        var key = $"{AnimName}_{Index}";
        if (key == curAnimName) return;
        // Stored before the lookup, so a missing clip is asked for once, not every frame.
        // AssetName isn't part of the key: changing it alone loads nothing.
        curAnimName = key;
        if (AnimationManager.Instance.GetClipData(AssetName, AnimName.ToString(), Index) is { } clip) spriteAnimation?.OnInit(AssetName, clip);
    }
}
