/*
 * Checks two kinds of item tips against small made-up item tables: equipment tips must not take
 * attribute rows from one another, and a chest tip must keep the chosen number between one and
 * what the bag holds.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Objects;
using Zelk.Templates;

namespace Zelk.Game.Tests.Items;

public sealed class EquipTipTests : UITest
{
    [Fact]
    public void A_tip_about_equipment_leaves_the_others_as_they_are()
    {
        Table("Props_Props", """[{"ID":1001,"ItemType":3,"BasicAttribute":{"id":9,"value":30},"QualityAttributes":[],"Skills":[]}]""");
        AssetSystem.Initialize();
        var large = AssetSystem.Load<PropsEquipTips>("PropsEquipTips")!.Clone(GameNode.TipsDynamicUIContainer);
        large.Show(new PropsEquipData(1001, 1), false);
        // The count with one tip open is the measure for all later ones; the last assertion makes
        // sure that it wasn't zero.
        var alone = Rows(large);
        var small = SmallEquipPropsTips.GetOne(GameNode.TipsDynamicUIContainer);
        small.Show(1001);
        Assert.Equal((alone, alone), (Rows(large), Rows(small)));
        small.Hide();
        Assert.Equal((alone, 0), (Rows(large), Rows(small)));
        large.Show(new PropsEquipData(1001, 1), false);
        Assert.Equal(alone, Rows(large));
        Assert.NotEqual(0, alone);
    }

    [Fact]
    public void A_tip_about_chests_opens_as_many_as_there_are()
    {
        Table("Props_Props", """[{"ID":4001,"ItemType":6,"BagTabType":2,"Overlying":99,"BasicAttribute":{"id":0},"Skills":[],"ItemGet":[]}]""");
        AssetSystem.Initialize();
        BagModel.Initialize(new() { Boxes = { new ItemBox { Id = 1, ItemId = 4001, Count = 5 } } });
        var tips = AssetSystem.Load<PropsTips>("PropsTips")!.Clone(GameNode.TipsDynamicUIContainer);
        var opened = new List<int>();
        tips.Event_OnLeftButton += (_, boxes) => opened.Add(boxes.Single().ItemCount);
        // The number starts at 1 each time the tip is shown. With five chests, +10 would give 11
        // and stops at 5, then -1 gives 4, and -10 stops at 1.
        foreach (var taps in (int[][])[[], [10], [10, -1], [10, -1, -10]])
        {
            // The left button closes the tip, so it has to be switched on again for each round.
            tips.SceneObject.SetActive(true);
            tips.Show(4001);
            foreach (var tap in taps)
                tips.OnNumberButtonClick(tap);
            tips.OnClickLeftButton();
            Assert.False(tips.SceneObject.IsActive);
        }
        Assert.Equal([1, 5, 4, 1], opened);
    }

    private static int Rows(Component tip)
    {
        var rows = new List<TipsAttrItem>();
        // Hidden rows count too, so a row left behind in a closed tip would be noticed.
        tip.SceneObject.GetComponentsInTree(rows, includeInactive: true);
        return rows.Count;
    }
}
