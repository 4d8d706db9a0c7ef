/*
 * Tests single rows against a list of conditions, each tied to a row type, a column and the words
 * to report when it fails. Check runs all of them over their tables and adds one comparison that
 * also needs the texts. The conditions are independent of each other, so a row that breaks two of
 * them is reported twice.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Lists that run side by side are equally long, lists that are read by place are long enough, and nothing is divided by 0.</summary>
public sealed class FormRule : IRule
{
    private const int WheelSlots = 6;
    /// <summary>
    /// The upper limit for the bands of one Equip_Wash row; exactly seven still pass.
    /// </summary>
    private const int MostWashBands = 7;

    /// <summary>
    /// Each condition says what a good row looks like, and rows for which it is false are reported.
    /// Three empty lists in Drop_NewDrop agree in length, so the sum of the weights has to catch
    /// them. The bands of Equip_Wash are compared in neighbouring pairs: 0 to 10 and 10 to 20 pass,
    /// 0 to 10 and 12 to 20 don't, and a single band has no pair to fail.
    /// </summary>
    private static readonly List<Form> Forms =
    [
        Form.Of<Drop_NewDrop>("Item", row => row.Item.Length == row.Num.Length && row.Item.Length == row.Weight.Length, "Item, Num and Weight differ in length"),
        Form.Of<Drop_NewDrop>("Weight", row => row.Weight.Sum() > 0, "nothing can be drawn"),
        Form.Of<MainStageTableData>("AdTurn", row => row.AdTurn.Length == WheelSlots, $"the wheel has {WheelSlots} slots"),
        Form.Of<MainStageChapterTableData>("RoomAssetNames", row => row.RoomAssetNames.Length > 0, "there is no room to fight in"),
        Form.Of<RingStarTableData>("SpecialNum", row => row.SpecialNum is [> 0, _, _, ..], "needs three numbers, the first at least 1"),
        Form.Of<RingUpgradeTableData>("CharacterBasicAttr", row => row.CharacterBasicAttr != null || row.PetBasicAttr != null, "gives no attributes"),
        Form.Of<Equip_Wash>("Random", row => row.Random.Length is > 0 and <= MostWashBands, $"has more than {MostWashBands} bands or none"),
        Form.Of<Equip_Wash>("Random", row => row.Random.Zip(row.Random.Skip(1)).All(pair => pair.First.range.max == pair.Second.range.min), "has a hole between two bands"),
        Form.Of<First_Gift>("Rewards", row => row.Rewards.Length > 0, "has no day"),
        Form.Of<SignFundTableData>("UnlockReward", row => row.UnlockReward.Length > 0, "is empty"),
        Form.Of<AdvBoxTableData>("Award", row => row.Award.Length > 0 && row.Multiple > 0, "is empty or taken 0 times"),
        Form.Of<Character_Level>("Exp", row => row.Exp > 0, "is not above 0"),
        Form.Of<BattleLevelUpTableData>("Exp", row => row.Exp > 0, "is not above 0"),
        Form.Of<Match_HeroExp>("Exp", row => row.Exp > 0, "is not above 0"),
        Form.Of<BattlePassRewardTableData>("ActivityExp", row => row.ActivityExp > 0, "is not above 0"),
        Form.Of<VipTableData>("Exp", row => row.Exp > 0, "is not above 0"),
        Form.Of<MowSkillTableData>("Prefab", row => row.DamageType < 1 || !string.IsNullOrEmpty(row.Prefab), "an active skill needs one"),
        Form.Of<MowSkillTableData>("SkillNum", row => row.Prefab != "MowHeroSkill_CryoSwing" || row.SkillNum > 1, "a fan has at least 2 blades"),
    ];

    public IEnumerable<Finding> Check(GameContent content)
    {
        // This stands apart from Forms because their conditions see only the row, while this one
        // has to look up the text that Des names.
        var benefits = content.Rows<VipTableData>().Where(row => row.AddType.Length != Lines(content, row.Des));
        return Forms.SelectMany(form => form.Check(content))
            .Concat(benefits.Select(row => new Finding(nameof(VipTableData), row.ID, "AddType", "has another length than the lines of Des")));
    }

    /// <summary>
    /// Counts the parts between the bars in the first language that the text holds: "a|b|c" gives
    /// 3, and a text without a bar gives 1. A missing text gives 0, so then only a row with an
    /// empty AddType passes.
    /// </summary>
    private static int Lines(GameContent content, int text) =>
        content.Texts.TryGetValue(text, out var words) ? words.Values.First().Split('|').Length : 0;

    /// <summary>
    /// One condition with its table and message. Holds is true for a row that is in order.
    /// </summary>
    private sealed record Form(Type Row, string Column, Func<TableDataBase, bool> Holds, string Problem)
    {
        /// <summary>
        /// Wraps the typed condition in a cast, so that conditions on different row types fit in
        /// one list. The cast relies on the table under typeof(T) holding rows of T.
        /// </summary>
        public static Form Of<T>(string column, Func<T, bool> holds, string problem) where T : TableDataBase =>
            new(typeof(T), column, row => holds((T)row), problem);

        public IEnumerable<Finding> Check(GameContent content) =>
            content.Tables[Row].Where(row => !Holds(row)).Select(row => new Finding(Row.Name, row.ID, Column, Problem));
    }
}
