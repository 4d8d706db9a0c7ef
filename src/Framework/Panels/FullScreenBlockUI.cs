namespace GameFramework;

/// <summary>Swallows all touches while something runs that must not be disturbed.</summary>
public sealed class FullScreenBlockUI : Component
{
    private static FullScreenBlockUI? instance;

    public static bool IsShown => instance.OrNull() is { SceneObject.IsActive: true };

    public static void Show() => instance.OrNull()?.SceneObject.SetActive(true);

    public static void Hide() => instance.OrNull()?.SceneObject.SetActive(false);

    protected override void OnCreated()
    {
        instance = this;
        Hide();
    }
}
