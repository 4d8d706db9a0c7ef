using Zelk.Texts;

namespace GameFramework;

/// <summary>Who a player is, as their profile says it on top: the player's own and that of others.</summary>
public sealed class ProfileCard : BindableBehaviour
{
    private AvatarItem avatar = null!;
    private Label playerNameText = null!;
    private Label playerLevelText = null!;
    private Label playerRoleIDText = null!;
    private Label serverNameText = null!;
    private Label playerTitleText = null!;
    private Label guildNameText = null!;
    private ImageFillProgressBar expProgressBar = null!;
    private Label expText = null!;

    public void ShowAvatar(AvatarGameData? portrait, AvatarGameData? frame) => (avatar.AvatarData, avatar.AvatarFrameData) = (portrait, frame);

    public void ShowName(string name) => playerNameText.Text = name;

    /// <param name="level">Of the account.</param>
    /// <param name="roleID">Which the player can tell others.</param>
    /// <param name="serverName">Empty for one that isn't known.</param>
    public void ShowFacts(int level, long roleID, string serverName)
    {
        playerLevelText.Text = $"{TextSystem.GetText(1090100)}{level}";
        playerRoleIDText.Text = $"{TextSystem.GetText(1160001)}{roleID}";
        serverNameText.Text = $"{TextSystem.GetText(1160002)}{serverName}";
        TextSystem.SetText(playerTitleText, 1160004);
        TextSystem.SetText(guildNameText, 1160006);
    }

    public void ShowExperience(int gained, int needed)
    {
        expProgressBar.SetProgressInstant((float)gained / Math.Max(needed, 1));
        expText.SetText($"{gained}/{needed}");
    }
}
