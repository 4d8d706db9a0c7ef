/*
 * Shows the name of the server selected in LoginModel, read again at each showing and empty while
 * none is selected.
 */
using Zelk.Controls;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Lets the player choose a game server.</summary>
public sealed class ServerChooseUI : BaseUI
{
    private Label currentServerNameText = null!;
    private Button closeButton = null!;

    public override void OnCreate() => closeButton.OnClick.AddListener(Close);

    public override void OnShow() => currentServerNameText.Text = LoginModel.SelectedServerData?.serverInfoVo?.serverName ?? "";
}
