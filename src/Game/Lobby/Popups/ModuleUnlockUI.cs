using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Names the features that have opened, one for each tap.</summary>
public sealed class ModuleUnlockUI : BaseUI
{
    private Label moduleNameText = null!;
    private Button closeButton = null!;

    public override void OnCreate() => closeButton.OnClick.AddListener(OnCloseButtonClick);

    public override void OnShow()
    {
        SoundSystem.PlayOneShot("UI_Reward");
        moduleNameText.Text = TextSystem.GetText(UnlockAnnouncements.TakeModule().NameTextID);
    }

    private void OnCloseButtonClick()
    {
        if (UnlockAnnouncements.HasModules)
        {
            OnShow();
            return;
        }
        Close();
        LobbyPopups.ShowNext();
    }
}
