using GameFramework;

namespace Zelk.Game.Tests.Login;

public sealed class AdvertisingTests : PlayTest
{
    [Theory]
    [InlineData("watched", 1)]
    [InlineData("left", 0)]
    [InlineData("closed with all other panels", 0)]
    public void A_video_gives_the_sound_back_however_it_ends(string end, int expected)
    {
        PlayAsGuest();
        var rewards = 0;
        ADSystem.ShowRewardedAd(() => rewards++);
        Assert.True(SoundSystem.Mute);
        if (end == "left") Press<VideoBreakUI>("closeButton");
        if (end.StartsWith("closed")) UISystem.HideAll();

        Until("the end", () => !UISystem.IsOpen<VideoBreakUI>());
        Assert.False(SoundSystem.Mute);
        Assert.Equal(expected, rewards);
    }
}
