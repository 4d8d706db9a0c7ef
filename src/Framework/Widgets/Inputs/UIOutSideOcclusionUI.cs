namespace GameFramework;

/// <summary>Covers what lies outside the design's frame on wide screens.</summary>
public sealed class UIOutSideOcclusionUI : Component
{
    private static UIOutSideOcclusionUI? instance;

    static UIOutSideOcclusionUI() => Statics.Register(typeof(UIOutSideOcclusionUI), static () => instance = null);

    public static void SetVisible(bool visible) => instance.OrNull()?.SceneObject.SetActive(visible);

    protected override void OnCreated() => instance = this;
}
