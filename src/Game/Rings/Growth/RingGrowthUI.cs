using Google.Protobuf;
using Zelk.Controls;

namespace GameFramework;

/// <summary>The base of the screens on which the chosen ring grows.</summary>
public abstract class RingGrowthUI : BaseUI
{
    private RingBookItem ringBookItem = null!;
    private Button closeButton = null!;

    protected MagicRingGameData? Ring { get; private set; }

    public override void OnCreate()
    {
        ringBookItem.ClickButton.Enabled = false;
        MagicRingModel.Event_OnUpdateRingInfo += Refresh;
        closeButton.OnClick.AddListener(Close);
    }

    public override void OnShow()
    {
        TopBars.ShowMoney();
        Ring = MagicRingModel.CurSelectRing;
        Refresh();
    }

    public override void OnHide() => TopBars.Revert();

    public override void OnLanguageChange() => Refresh();

    /// <summary>Shows how far it has grown, and what the next step takes.</summary>
    protected abstract void Show(MagicRingGameData ring);

    /// <summary>Asks for a step that can be paid.</summary>
    protected void Grow(IMessage request) => NetworkSystem.Send(request, data =>
    {
        if (!data.IsGranted()) return;
        SoundSystem.PlayOneShot("UI_Upgrade");
        Refresh();
    });

    private void Refresh()
    {
        if (!SceneObject.IsActive || Ring is not { } ring) return;
        ringBookItem.Init(ring);
        Show(ring);
    }
}
