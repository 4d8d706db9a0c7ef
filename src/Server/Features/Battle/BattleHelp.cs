/*
 * Serves what a player can use during a battle, and refuses when BattleState has no Snapshot. Each
 * handler checks what is left, takes the price or lowers the count, and replies with the new
 * numbers. Counts of the battle are in the Snapshot, while state.Today adds up the day's revivals
 * and spins, from which BattleFeature.Start works out what the next battle gets. Free and diamond
 * revivals and spins therefore have to change both, or the next battle would offer too many.
 */
using Com.Zelk.Protocol;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Battle;

/// <summary>What a player can ask for in a battle: a revival, a turn of the wheel, all skills that a level offers.</summary>
internal sealed class BattleHelp : Feature
{
    private const int LifeCoin = 26;

    [Answers(GameProtocolNumber.CmdBattleReliveReq)]
    public static Answer Revive(Player player, BattleReliveReq request)
    {
        var state = player.State<BattleState>();
        if (state.Snapshot is not { } battle)
            return ErrorCode.ChapterBattleDataNotStart;
        // The count goes up with each revival, so a battle allows one, of whichever kind.
        if (battle.ReliveCountInBattle > 0)
            return ErrorCode.ReliveNotCount;
        // Order matters: for the free and the diamond kind, the guarded case refuses when none is
        // left, and the plain case after it does the work.
        switch (request.Type)
        {
            case ReliveType.ReliveFree when battle.TodayFreeReliveLeftCount <= 0:
                return ErrorCode.ChapterBattleFreeReliveCountNotEnough;
            case ReliveType.ReliveFree:
                battle.TodayFreeReliveLeftCount--;
                state.Today.FreeRevives++;
                break;
            case ReliveType.ReliveDiamond when battle.TodayReliveLeftCount <= 0:
                return ErrorCode.ChapterBattleReliveCountNotEnough;
            case ReliveType.ReliveDiamond:
                // The price depends on how many are left, so it is worked out before the count
                // drops. A failed payment changes neither count.
                if (!player.TryPay(out _, ((int)Currency.Diamond, GameConfig.GetRebornCostDiamond(battle.TodayReliveLeftCount))))
                    return ErrorCode.ChapterBattleDiamondReliveCostNotEnough;
                battle.TodayReliveLeftCount--;
                state.Today.DiamondRevives++;
                break;
            // The guard itself takes the coin. If the player is short of it, control moves on to
            // the next case, which refuses.
            case ReliveType.ReliveItem when player.TryPay(out var shortage, (LifeCoin, 1)) || shortage == ErrorCode.NoError:
                break;
            case ReliveType.ReliveItem:
                return ErrorCode.CostStuffNotEnough;
            default:
                return ErrorCode.RequestParamError;
        }
        battle.ReliveCountInBattle++;
        battle.Hp = request.Hp;
        return Answer.With(new BattleReliveResp
        {
            ReliveCountInBattle = battle.ReliveCountInBattle,
            TodayReliveLeftCount = battle.TodayReliveLeftCount,
            TodayFreeReliveLeftCount = battle.TodayFreeReliveLeftCount,
        });
    }

    [Answers(GameProtocolNumber.CmdBattleRouletteReq)]
    public static Answer Spin(Player player)
    {
        var state = player.State<BattleState>();
        if (state.Snapshot is not { } battle)
            return ErrorCode.ChapterBattleDataNotStart;
        if (battle.TodayRouletteLeftCount <= 0)
            return ErrorCode.ChapterBattleTodayRouletteCountNotEnough;
        // Checked before the spin is counted, so a stage without prizes doesn't cost one.
        if (StageFeature.RowOf(battle.Mode, battle.Stage, battle.SubStage)?.AdTurn is not { Length: > 0 } prizes)
            return ErrorCode.ChapterBattleDataError;
        battle.TodayRouletteLeftCount--;
        state.Today.Spins++;
        // Equal weights give each prize the same chance, one in eight for eight prizes. The index
        // also goes into the reply, so it must refer to the table's own order.
        var index = player.Draw(prizes.Select(static _ => 1));
        var prize = prizes[index];
        player.Gain((prize.id, prize.value));
        var answer = Answer.With(new BattleRouletteResp
        {
            TurnIndex = index,
            TodayRouletteLeftCount = battle.TodayRouletteLeftCount,
            ItemList = { new ItemProtocol { ItemId = prize.id, ItemCount = prize.value } },
        });
        // The client counts these when their icons have landed.
        return prize.id is (int)Currency.Gold or (int)Currency.Diamond ? answer.WithoutPushOf(prize.id) : answer;
    }

    [Answers(GameProtocolNumber.CmdWatchAdvAcquireAllSkillsReq)]
    public static Answer TakeAllSkills(Player player)
    {
        if (player.State<BattleState>().Snapshot is not { } battle)
            return ErrorCode.ChapterBattleDataNotStart;
        if (battle.WatchAdvAcquireAllSkillsCount <= 0)
            return ErrorCode.ChapterBattleAcquireAllSkillCountNotEnough;
        // Nothing is added to state.Today here, so each new battle starts with the full number
        // again.
        battle.WatchAdvAcquireAllSkillsCount--;
        return Answer.With(new WatchAdvAcquireAllSkillsResp { WatchAdvAcquireAllSkillsCount = battle.WatchAdvAcquireAllSkillsCount });
    }
}
