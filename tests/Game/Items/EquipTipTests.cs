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

    private static int Rows(Component tip)
    {
        var rows = new List<TipsAttrItem>();
        tip.SceneObject.GetComponentsInTree(rows, includeInactive: true);
        return rows.Count;
    }
}
