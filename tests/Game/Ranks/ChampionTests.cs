/*
 * Follows the badge of the main stage ranking from a goal's first champion to the reward. Looking
 * at the ranking must leave it lit, and receiving the reward must put it out in RedDotManager as
 * well as at the button.
 */
using GameFramework;

namespace Zelk.Game.Tests.Ranks;

public sealed class ChampionTests : PlayTest
{
    private const string Badge = RedDotDefine.MainStageRankBtn1;

    [Fact]
    public void A_goal_that_gets_its_champion_lights_the_ranking_until_the_reward_is_taken()
    {
        PlayAsGuest();
        Earn("item gain 4 1000");
        Until("the rankings", static () => ModuleUnlockSystem.IsModuleUnlocked(ModuleName.Rank) && RankModel.RankDict.Count > 0);
        Pass(2);
        // The rankings are open by now, so a badge that came from the unlocking alone would show
        // here.
        Assert.False(RedDotManager.IsValid(Badge));

        Earn("chapter openNextChapter 1");
        Earn("chapter openNextChapter 1");
        Until("the badge", static () => RedDotManager.IsValid(Badge));

        // A look at the rankings takes nothing.
        UISystem.Show<RankUI>();
        Pass(2);
        Press<RankUI>("rankButton");
        Assert.True(IsLitAtTheButton);

        var before = UserInfoModel.Diamond;
        Press<RankDetailUI>("championRewardButton");
        Press<ChampionRewardUI>("receiveButton");
        // The reward is 120 diamonds on top of what was there before the panels were opened.
        Until("the reward", () => UserInfoModel.Diamond == before + 120);
        Press<ChampionRewardUI>("closeButton");
        Assert.False(RedDotManager.IsValid(RedDotDefine.Rank));
        Assert.False(IsLitAtTheButton);
    }

    private static bool IsLitAtTheButton => UISystem.Get<RankDetailUI>()!.SceneObject.FindInTree("championRedDot")!.IsActive;
}
