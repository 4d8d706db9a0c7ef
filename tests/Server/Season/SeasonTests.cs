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
}
