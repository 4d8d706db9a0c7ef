/*
 * Checks how a battle ends: by the countdown of the revival window, at once when no revival can be
 * had, and by leaving the result screen. The tests open the window in question or report the
 * hero's death to the battle handler, then read texts and open windows. A loss on a later battle
 * must also show the way to a stronger hero.
 */
using GameFramework;
using Zelk.Frames;

namespace Zelk.Game.Tests.Battle;

public sealed class BattleEndTests : BattleScreenTest
{
    // "5s" to "0s", each for a second.
    [Fact]
    public void A_fallen_hero_who_isnt_revived_loses_after_six_seconds()
    {
        UISystem.Show<BattleRebornUI>();
        // The loop adds up unscaled time and stops just short of six seconds, while the last text,
        // "0s", is still there.
        for (var passed = 0f; passed < 5.9f; passed += Clock.UnscaledDelta)
            Engine.StepFrames(1);
        Assert.Equal("0s", TextOf("BattleRebornUI", "countDownTimeText"));
        Await<BattleSettlementUI>();
        Assert.False(UISystem.IsOpen<BattleRebornUI>());
    }

    [Fact]
    public void The_result_comes_at_once_when_nothing_can_bring_the_hero_back()
    {
        // The day's free revivals are used up, and there are no diamonds for one.
        BattleModel.Initialize(0, 3, 0, 0, 0);
        UserInfoModel.MinusDiamond(UserInfoModel.Diamond);
        BattleManager.BattleHandler!.OnHeroDeadFinish(Hero);
        Engine.StepFrames(1);
        Assert.True(UISystem.IsOpen<BattleSettlementUI>());
        Assert.False(UISystem.IsOpen<BattleRebornUI>());
    }

    [Fact]
    public void The_result_can_be_left_when_the_server_is_silent()
    {
        var gold = UserInfoModel.Gold;
        BattleModel.RecordRewardItem(new IDCount(12, 2));
        BattleModel.RecordRewardItem(new IDCount(12, 3));
        UISystem.Show<BattleSettlementUI>();
        Engine.StepFrames(30);
        // Two rewards with the same id are shown as one entry, 2 + 3 = 5.
        Assert.Equal("5", TextOf("rewardListView", "countText"));
        Tap("continueButton");
        Engine.StepFrames(2);
        Assert.True(UISystem.IsOpen<MainUI>());
        Assert.False(UISystem.IsOpen<BattleUI>());
        Assert.Null(BattleManager.HeroEntity);
        Assert.False(GameLogic.Paused);
        // Without an answer from the server the gold stays as it was, though the battle itself is
        // cleared away and no longer paused.
        Assert.Equal(gold, UserInfoModel.Gold);
    }

    // The third battle of Normal is among the first ever, that of Hard isn't.
    [Theory]
    [InlineData(DifficultyLevel.Normal, false)]
    [InlineData(DifficultyLevel.Hard, true)]
    public void Who_loses_is_led_to_what_makes_stronger_behind_the_first_battles(DifficultyLevel difficulty, bool isLed)
    {
        MainStageModel.SetDifficultyLevel(difficulty);
        UISystem.Show<BattleSettlementUI>();
        Engine.StepFrames(1);
        // Only the difficulty differs between the two cases, so it alone decides whether heroBtn
        // is shown.
        Assert.Equal(isLed, IsShown("heroBtn"));
    }
}
