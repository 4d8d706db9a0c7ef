using Com.Zelk.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Server.Tests;

public class SeasonTests : ServerTest
{
    private const int Diamond = 2;
    private const int Feather = 20;
    private const int Coin = 25;

    [Fact]
    public async Task Feathers_lead_along_the_path_and_beyond_it()
    {
        var player = await Player();
        var season = (await player.Ask<BattlePassInitResp>(GameProtocolNumber.CmdBattlePassInitReq)).BattlePassOrder * 1000;
        Assert.Equal(ErrorCode.BattlePassLevelError, await player.Code(new BattlePassRewardReq { Id = season + 1, Type = 1 }));
        await player.Gain((Feather, 130));
        Assert.Equal((1, 30, 0), Place());
        Assert.Equal(ErrorCode.NoError, await player.Code(new BattlePassRewardReq { Id = season + 1, Type = 2 }));
        Assert.Equal(ErrorCode.HadReceiveAward, await player.Code(new BattlePassRewardReq { Id = season + 1, Type = 2 }));
        Assert.Equal(ErrorCode.CannotReceiveAward, await player.Code(new BattlePassRewardReq { Id = season + 1, Type = 3 }));

        // One box lies behind the last level; then the bar stays full.
        await player.Gain((Feather, 1000));
        Assert.Equal((2, 100, 1), Place());
        Assert.Equal(ErrorCode.NoError, (ErrorCode)(await player.Ask(GameProtocolNumber.CmdBattlePassBoxRewardReq)).responseCode);
        Assert.Equal(ErrorCode.BattlePassBoxNotEnoughError, (ErrorCode)(await player.Ask(GameProtocolNumber.CmdBattlePassBoxRewardReq)).responseCode);

        await player.Gain((Coin, 980));
        Assert.Equal(ErrorCode.NoError, (ErrorCode)(await player.Ask(GameProtocolNumber.CmdBattlePassBuyReq)).responseCode);
        Assert.Equal(ErrorCode.HadBuyError, (ErrorCode)(await player.Ask(GameProtocolNumber.CmdBattlePassBuyReq)).responseCode);
        var before = player.Amount(Diamond);
        Assert.Equal(ErrorCode.NoError, (ErrorCode)(await player.Ask(GameProtocolNumber.CmdBattlePassRewardOnceReq)).responseCode);
        Assert.Equal(before + 2 * 1 + 2 * 3, player.Amount(Diamond));
        Assert.Equal(ErrorCode.CannotReceiveAward, (ErrorCode)(await player.Ask(GameProtocolNumber.CmdBattlePassRewardOnceReq)).responseCode);

        (int, int, int) Place()
        {
            var place = player.Pushed<BattlePassLevelUpdateNotify>();
            return (place.Lv, place.Exp, place.ExtraBox);
        }
    }

    [Fact]
    public async Task Whoever_holds_the_great_card_needs_no_videos_for_the_path()
    {
        var player = await Player();
        await player.Gain((Feather, 200), (Coin, 9), (Diamond, 1));
        Assert.Equal(2, await Gained(() => player.Ask(GameProtocolNumber.CmdBattlePassRewardOnceReq)));
        await player.Ask(new CardBuyReq { CardTypeId = 2000 });
        // Nothing else is left.
        Assert.Equal(2 * 2, await Gained(() => player.Ask(GameProtocolNumber.CmdBattlePassRewardOnceReq)));

        async Task<long> Gained(Func<Task> claim)
        {
            var before = player.Amount(Diamond);
            await claim();
            return player.Amount(Diamond) - before;
        }
    }

    // The card runs for two days. Beside the path's levels there is a box of 11.
    [Theory]
    [InlineData(1, 11 + 2 * (1 + 2))]
    [InlineData(4, 11 + 2 * 1)]
    public async Task The_letter_after_a_season_needs_no_videos_for_who_had_the_great_card_at_its_end(int daysBefore, int diamonds)
    {
        var player = await Player();
        var end = DateTimeOffset.FromUnixTimeMilliseconds(player.Pushed<ActiveNotify>().Actives.Single().EndTimeMs);
        clock.Pass(end - TimeSpan.FromDays(daysBefore) - clock.GetUtcNow());
        await player.EnterGame();
        await player.Gain((Feather, 1000), (Coin, 9));
        await player.Ask(new CardBuyReq { CardTypeId = 2000 });

        clock.Pass(TimeSpan.FromDays(5));
        await player.EnterGame();
        var letter = Assert.Single(player.Pushed<MailInitNotify>().MailHeader, static header => header.Title == "${105}");
        Assert.Equal(diamonds, Assert.Single(letter.Item).ItemCount);
    }
}
