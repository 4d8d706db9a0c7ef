/*
 * Lets a guest rise in level, starts the game again and counts the news that is told, also across
 * a broken connection.
 */
using GameFramework;

namespace Zelk.Game.Tests.Lobby;

public sealed class UnlockPopupTests : PlayTest
{
    [Fact]
    public void What_has_opened_and_was_not_shown_is_told_once_at_the_next_start()
    {
        PlayAsGuest();
        Earn("item gain 4 500");
        Until("the new level", static () => UnlockAnnouncements.HasLevels && UnlockAnnouncements.HasModules);
        StartAgain();
        // Nobody is told twice because the line breaks meanwhile.
        Until("the first popup", static () => UISystem.IsOpen<PlayerLevelUpUI>());
        var levels = 0;
        // The first popup is already open here, so a count of 0 means that no level was told
        // again.
        UISystem.Event_UIShow += panel => levels += panel is PlayerLevelUpUI ? 1 : 0;
        NetworkSystem.Disconnect("Debug断线测试");
        Until("the veil", static () => UISystem.IsOpen<ReconnectUI>());
        Until("the game", static () => NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>());
        Assert.InRange(HearNews(), 2, 100);
        Assert.Equal(0, levels);
        StartAgain();
        Assert.Equal(0, HearNews());
    }
}
