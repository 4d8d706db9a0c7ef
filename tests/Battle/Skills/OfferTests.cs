/*
 * Checks which skills the hero may be offered, given his other skills, his state and the place.
 * Most tests ask Hero.CanUse before and after a single change, so the answer can only depend on
 * that change. Where skills are drawn at random, many draws are made, since one draw without a
 * skill proves little.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;
using BattleMode = GameFramework.BattleMode;

namespace Zelk.Battle.Tests.Skills;

/// <summary>Nobody is offered what would bring nothing.</summary>
public sealed class OfferTests : BattleTest
{
    private const int PiercingShot = 5012;
    private const int BogWalk = 5099;

    [Theory]
    [InlineData(5057, 5030)]
    [InlineData(5077, 5030)]
    [InlineData(5079, 5030)]
    [InlineData(5089, 5030)]
    [InlineData(5047, 5035)]
    [InlineData(5048, 5035)]
    [InlineData(5062, 5004)]
    public void What_needs_another_skill_is_offered_behind_it(int skill, int needed)
    {
        Assert.False(Hero.CanUse(skill));

        Hero.AddSkill(needed);

        Assert.True(Hero.CanUse(skill));
    }

    /// <summary>
    /// The pair 5014 and 5014 covers the plain case: a skill that can't be taken twice.
    /// </summary>
    [Theory]
    [InlineData(5098, 5068)]
    [InlineData(5069, 5099)]
    [InlineData(5072, 5096)]
    [InlineData(5014, 5014)]
    [InlineData(5058, 5046)]
    [InlineData(5010, PiercingShot)]
    public void What_adds_nothing_to_a_skill_that_the_hero_has_is_not_offered(int skill, int taken)
    {
        Assert.True(Hero.CanUse(skill));

        Hero.AddSkill(taken);

        Assert.False(Hero.CanUse(skill));
    }

    [Theory]
    [InlineData(5043, "healthy", "hurt")]
    [InlineData(5042, "highest level", "healthy")]
    [InlineData(5095, "sixth room", "healthy")]
    [InlineData(5011, "boomerang", "healthy")]
    [InlineData(PiercingShot, "boomerang", "healthy")]
    [InlineData(5061, "dungeon", "healthy")]
    public void It_depends_on_the_hero_and_the_place(int skill, string useless, string useful)
    {
        // The useful state comes first and the useless one is put on top of it, so a skill that is
        // never offered fails here already.
        Become(useful);
        Assert.True(Hero.CanUse(skill));
        Become(useless);
        Assert.False(Hero.CanUse(skill));
    }

    [Fact]
    public void The_demon_sells_nothing_that_the_hero_has()
    {
        Hero.AddSkill(PiercingShot);

        // Three hundred draws, so that a skill still on sale would hardly be missed by chance.
        Assert.DoesNotContain(PiercingShot, Enumerable.Range(0, 300).Select(static _ => BattleModel.GetEventDemonTableData().GetID));
    }

    [Theory]
    [InlineData(7, true)]
    [InlineData(1, false)]
    public void A_dungeon_offers_all_that_the_player_has_come_to_wherever_the_last_battle_was(int stage, bool isOffered)
    {
        // The same progress in all three modes, so it doesn't matter which one the offer looks at.
        for (var mode = 1; mode <= 3; mode++)
            MainStageModel.TakeProgress(new CurrentChapterResp { Mode = mode, Stage = stage, SubStage = 1 });
        // Back in the very first battle.
        typeof(MainStageModel).GetProperty(nameof(MainStageModel.UncompletedBattleData))!.SetValue(null, new UncompletedBattleGameData(new() { Stage = 1, SubStage = 1 }));
        // Resuming the battle at stage 1 and then clearing it leaves a last battle that differs
        // from the progress, which is stage 7 in the first case. The offer has to follow the
        // progress.
        MainStageModel.ConfirmResumeBattle(true);
        MainStageModel.ClearUncompletedBattleData();
        DungeonBattleModel.DungeonId = TableDataSystem.GetAllDailyDungeonTableData()[0].ID;
        // The running battle is ended and a new one begun in dungeon mode, after the dungeon has
        // been chosen. Hero is read only after that.
        BattleManager.DeInit();
        BattleManager.Init(BattleMode.Dungeon);

        Assert.Equal(isOffered, Enumerable.Range(0, 1000).Any(static _ => Hero.GetSkillSelectList().Contains(BogWalk)));
    }

    /// <summary>
    /// Brings about one named state and leaves the rest as it was, so calls add up. A name that
    /// isn't listed changes nothing, so a new row in the test data needs its case here.
    /// </summary>
    private static void Become(string what)
    {
        switch (what)
        {
            case "healthy":
                Hero.entityData.InitHP(Hero.entityData.MaxHP);
                break;
            case "hurt":
                Hero.entityData.InitHP(1);
                break;
            case "highest level":
                Hero.entityData.AddExp(1_000_000);
                break;
            case "sixth room":
                // The index starts at 0, so 5 is the sixth room.
                typeof(RoomGenerateBase).GetProperty(nameof(RoomGenerateBase.ChapterIndex))!.SetValue(BattleManager.RoomGenerate, 5);
                break;
            case "boomerang":
                BagModel.Initialize(new PropsPack { Equipments = { new ItemEquip { Id = 1, ItemId = 1010401, Count = 1, State = 1, Level = 1 } } });
                break;
            case "dungeon":
                BattleManager.Mode = BattleMode.Dungeon;
                break;
        }
    }
}
