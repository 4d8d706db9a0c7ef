using Zelk.Canvases;

namespace GameFramework;

/// <summary>The first thing to be seen: the logo, while the game gets ready.</summary>
public sealed class InitialUI : BindableBehaviour
{
    private Image logo = null!;
    private Image logoTirn = null!;

    protected override void OnStarted()
    {
        var isTirn = HostCallNative.GetPlatform() == AccountPlatform.Tirn;
        logo.SceneObject.SetActive(!isTirn);
        logoTirn.SceneObject.SetActive(isTirn);
    }
}
