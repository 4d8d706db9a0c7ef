/*
 * Plays a new account from its first battle until stage 2-5 is won, as a check that ordinary play
 * gets that far. Each round fights a battle, spends the loot on equipment and levels, and restarts
 * the game to compare the wallet with the server's. The list of battles steers the loop, limits it
 * and explains a failure. The second battle is lost on purpose, so that a defeat is covered as
 * well.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using Zelk.Frames;
using Zelk.Tables;

namespace Zelk.Game.Tests.Battles.Campaign;

public sealed class FirstStagesTests : CampaignTest
{
    // Some are lost, but nobody should have to try each twice.
    private const int MostBattles = 20;

    private readonly List<string> battles = [];

    [Fact]
    public void A_new_player_fights_through_the_first_two_stages()
    {
        while (!battles.Contains("2-5 won"))
        {
            // Checked before each battle, so a player who is stuck fails with the whole list of
            // results.
            Assert.True(battles.Count < MostBattles, string.Join(", ", battles));
            // One entry in the list means that the second battle is about to begin.
            PlayBattle(isDoomed: battles.Count == 1);
            Strengthen();
            CompareWithServer();
        }
        Assert.Equal(["1-1 won", "1-2 lost"], battles.Take(2));
    }

    private void PlayBattle(bool isDoomed)
    {
        PlayUntil("a battle", static () => UISystem.IsOpen<BattleUI>());
        if (isDoomed) FallForGood();
        PlayUntil("its end", static () => UISystem.IsOpen<BattleSettlementUI>());
        // Must be noted while the settlement is open, before the lobby is reached. An entry reads
        // like "1-2 lost".
        battles.Add($"{MainStageModel.CurrentStageID}-{MainStageModel.CurrentSubStageID} {(BattleManager.IsSubStageComplete ? "won" : "lost")}");
        PlayUntil("the lobby", static () => IsInLobby);
    }

    // A hero can be revived for a video, and then for as long as there are diamonds.
    private static bool IsOver => UISystem.IsOpen<BattleSettlementUI>();

    /// <summary>
    /// One blow isn't enough, as the hero may be revived, so it is struck down again until the
    /// settlement opens.
    /// </summary>
    private void FallForGood()
    {
        var hero = BattleManager.HeroEntity!;
        PlayUntil("the next room", static () => BattleManager.RoomGenerate.ChapterIndex == 1);
        while (!IsOver)
        {
            hero.ChangeHP(null, -hero.entityData.CurrentHP);
            // Nothing hurts for a moment after a revival.
            var next = Clock.UnscaledTime + 1;
            PlayUntil("the next fall or the end", () => IsOver || Clock.UnscaledTime > next);
        }
    }

    // What a player does with the loot.
    private void Strengthen()
    {
        // Each kind of opening is repeated until the server refuses it, which is what ends these
        // loops.
        foreach (var box in TableDataSystem.GetAllEquipBoxTableData())
            for (var kind = 0; kind <= 1; kind++)
                while (Ask(new OpenEquipBoxReq { Id = box.ID, Type = kind })) { }
        // The lookup is built before any request is sent, so changes to the bag don't disturb the
        // loop. In each type the piece with the most battle power is worn and raised.
        foreach (var pieces in EquipModel.EquipDataList.ToLookup(static piece => piece.EquipType))
        {
            var best = pieces.MaxBy(static piece => piece.BattlePower)!.instanceID;
            Ask(new WearEquipReq { Id = best, Wear = true });
            while (Ask(new EquipLevelUpReq { Id = best })) { }
        }
        while (Ask(new HeroLvUpReq { Id = HeroModel.CurUseHeroGameData!.ID })) { }
        while (Ask(new WeaponSlotOutLevelUpReq { WeaponSlotOutGroupId = (int)CharacterModel.WeaponType })) { }
    }

    /// <summary>
    /// Turns a request with a callback into a plain call. The result stays null until the answer
    /// comes, which keeps a refusal apart from no answer yet.
    /// </summary>
    private bool Ask(IMessage request)
    {
        bool? result = null;
        NetworkSystem.Send(request, data => result = data.isSucceed);
        Until("an answer", () => result != null);
        return result!.Value;
    }

    private void CompareWithServer()
    {
        // Taken before the restart, which replaces the client's values with the server's.
        var shown = Wallet();
        Start();
        PlayUntil("the lobby again", () => IsInLobby);
        Assert.Equal(shown, Wallet());
    }

    private static (long, long, int, int, int, int) Wallet() =>
        (UserInfoModel.Gold, UserInfoModel.Diamond, UserInfoModel.Level, UserInfoModel.LevelExp, MainStageModel.UnlockedStageID, MainStageModel.UnlockedSubStageID);
}
