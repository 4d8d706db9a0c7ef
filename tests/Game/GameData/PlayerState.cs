/*
 * Turns the models' static state into lines of text, so that two moments of a game can be
 * compared. A test keeps the result of Describe, does something that should change nothing, and
 * passes the lines to AssertIs, which describes the state again and reports the difference. The
 * private overloads write out equipment and attributes, and LitBadges adds the red dots that are
 * on.
 */
using System.Reflection;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests.GameData;

/// <summary>Everything the models know of the player, as lines that can be compared.</summary>
internal static class PlayerState
{
    /// <summary>
    /// Dictionaries such as the bag and the gem slots are sorted by key, because their own order
    /// may change when they are filled anew. Each line starts with a word for its kind or carries
    /// an ID, so a differing line can be traced to its model.
    /// </summary>
    public static List<string> Describe() =>
    [
        $"{UserInfoModel.RoleID} {UserInfoModel.Name} level {UserInfoModel.Level} exp {UserInfoModel.LevelExp} power {UserInfoModel.BattlePower}",
        $"renamed {UserInfoModel.RenameCount} {UserInfoModel.LastRenameTimestamp} VIP {VipModel.VipLevel} {UserInfoModel.VIPLevel}",
        $"head {UserInfoModel.AvatarData?.id} frame {UserInfoModel.AvatarFrameData?.id} card {UserInfoModel.PlayerBaseInfo?.Name} {UserInfoModel.PlayerBaseInfo?.HeadId}",
        .. Enum.GetValues<Currency>().Select(currency => $"{currency} {UserInfoModel.AmountOf(currency)}"),
        .. UserInfoModel.AllAvatarDataList.Concat(UserInfoModel.AllAvatarFrameDataList).Select(avatar => $"avatar {avatar.id} {avatar.isUnlocked} {avatar.unlockProgressText}"),
        .. BagModel.PropsDataList.OrderBy(entry => entry.Key).Select(entry => $"bag {entry.Key} {entry.id} x{entry.count}"),
        .. BagModel.EquipDataList.Select(Describe),
        .. EquipModel.StoneDic.OrderBy(slot => slot.Key).Select(slot => $"gems {slot.Key} {string.Join(' ', slot.Value.Select(gem => gem.ItemId))}"),
        $"halos {EquipModel.BreakHaloLevel} {EquipModel.ForgeHaloLevel} {EquipModel.WashHaloLevel} {EquipModel.InlayGemLevel}",
        $"equipment {EquipModel.BattlePower} {Describe(EquipModel.GetAllAttrs())}",
        $"worn {string.Join(' ', EquipModel.WornEquipDict.OrderBy(slot => slot.Key).Select(slot => slot.Value.instanceID))} {CharacterModel.WeaponType}",
        $"heroes {HeroModel.BattlePower} {Describe(HeroModel.GetAllAttrs())}",
        .. HeroModel.HeroGameDataList.Select(hero => $"hero {hero.ID} {hero.HadOwned} {hero.Level} {hero.StarLevel} {hero.UpStarCount} {hero.Attack} {hero.HP} {hero.BaseAttack}"),
        $"rings {MagicRingModel.BattlePower} {Describe(MagicRingModel.GetAllAttrs())} round {MagicRingModel.RingBoxGameData.CurRound} left {MagicRingModel.RingBoxGameData.RemainAwardCount}",
        .. MagicRingModel.AllGameDataList.Select(ring => $"ring {ring.ID} {ring.IsActive} {ring.Level} {ring.BreakExp} {ring.StarLevel} {ring.BattlePower}"),
        $"runes {RunesModel.BattlePower} {Describe(RunesModel.AllAttrDataDic)}",
        .. RunesModel.WeaponRuneGameDatas.Values.Select(group => $"weapon runes {group.TotalLevel} {string.Join(' ', group.GrowGameDatas.Values.Select(slot => slot.Level))}"),
        .. RunesModel.GeneralRuneGameData.Values.Select(rune => $"rune {rune.Group} {rune.Level}"),
        .. RunesModel.AwardPool.Select(prize => $"prize {prize.TableData.ID} {prize.Quality}"),
        $"stage {MainStageModel.UnlockedStageID}-{MainStageModel.UnlockedSubStageID} {MainStageModel.AchievedChapterID}",
        .. Enum.GetValues<ModuleName>().Where(module => module != ModuleName.None && ModuleUnlockSystem.IsModuleUnlocked(module)).Select(module => $"open {module}"),
        .. LitBadges().Select(key => $"badge {key}"),
    ];

    /// <summary>Fails with the lines that differ.</summary>
    public static void AssertIs(List<string> expected)
    {
        var actual = Describe();
        // Compares what is missing with what is new; both are empty when the states match. If a
        // level went from 2 to 3, just the line with 2 and the line with 3 appear in the message.
        // Order and repetition of lines don't count, since Except works on sets.
        Assert.Equal(string.Join('\n', expected.Except(actual)), string.Join('\n', actual.Except(expected)));
    }

    public static IEnumerable<string> LitBadges() => Badges().Where(RedDotManager.IsValid);

    /// <summary>
    /// Holds values that the client derives, such as power and upgrades, beside the stored ones, so
    /// an error in recalculating shows up even if the stored data agree.
    /// </summary>
    private static string Describe(PropsEquipData piece) =>
        $"piece {piece.instanceID} {piece.id} level {piece.Level} worn {piece.isWorn} forged {piece.ForgeAttributeValue} values {piece.Attack} {piece.Hp} {piece.Defend} "
        + $"upgrade {piece.UpgradeAttack} {piece.UpgradeHp} {piece.UpgradeDefend} power {piece.BattlePower} "
        + $"washed {Describe(piece.WashPropertys.Select(wash => wash.AttributeData))} / {Describe(piece.NewWashPropertys.Select(wash => wash.AttributeData))}";

    /// <summary>
    /// Leaves out null entries and sorts by ID, so the order in which attributes were gathered
    /// makes no difference. Two entries might read "9:30 102:5".
    /// </summary>
    private static string Describe(IEnumerable<AttributeData?> attributes) =>
        string.Join(' ', attributes.OfType<AttributeData>().OrderBy(entry => entry.id).Select(entry => $"{entry.id}:{entry.value}"));

    /// <summary>
    /// Reads the keys from the constants of RedDotDefine, so a new constant is covered without a
    /// change here, provided that it is a string. A key with {0} is tried with the numbers 0 to 39;
    /// one without is taken once, and Format leaves it as it is.
    /// </summary>
    private static IEnumerable<string> Badges() => typeof(RedDotDefine).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(field => field.IsLiteral).Select(field => (string)field.GetRawConstantValue()!)
        .SelectMany(key => Enumerable.Range(0, key.Contains("{0}") ? 40 : 1).Select(number => string.Format(key, number)));
}
