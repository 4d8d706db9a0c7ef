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
        Assert.InRange(HearNews(), 2, 100);
        StartAgain();
        Assert.Equal(0, HearNews());
    }
}
