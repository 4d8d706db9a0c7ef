/*
 * Takes one waiting module from UnlockAnnouncements at each showing; a tap brings the next, and
 * after the last it closes and hands on to LobbyPopups.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Shows the features that have opened and where they are found, one for each tap.</summary>
public sealed class ModuleUnlockUI : BaseUI
{
    private Label moduleNameText = null!;
    private Button closeButton = null!;
    private Transform features = null!;

    public override void OnCreate() => closeButton.OnClick.AddListener(OnCloseButtonClick);

    public override void OnShow()
    {
        SoundSystem.PlayOneShot("UI_Reward");
        var module = UnlockAnnouncements.TakeModule();
        moduleNameText.Text = TextSystem.GetText(module.NameTextID);
        foreach (var feature in features.Children)
            feature.SceneObject.SetActive(feature.SceneObject.Name == $"{module.ID}");
    }

    private void OnCloseButtonClick()
    {
        if (UnlockAnnouncements.HasModules)
        {
            // Runs again on the open panel, with no OnHide between, so whatever OnShow sets up
            // must bear being repeated.
            OnShow();
            return;
        }
        Close();
        LobbyPopups.ShowNext();
    }
}
