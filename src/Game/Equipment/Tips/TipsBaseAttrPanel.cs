/*
 * Adds one line with the piece's basic attribute and, unless it is 0, what its levels add: 120
 * with 30 from levels reads "120 +30".
 */
namespace GameFramework;

/// <summary>What the piece gives by itself, and what its levels add.</summary>
public sealed class TipsBaseAttrPanel : TipsChildBasePanel
{
    public override void RefreshPanel(PropsEquipData data)
    {
        if (data.BasicAttributeData is not { } basic) return;
        // Any id other than attack and HP takes the defence bonus.
        var upgrade = basic.id switch
        {
            ConstGameData.AttrIDAttack => data.UpgradeAttack,
            ConstGameData.AttrIDHP => data.UpgradeHp,
            _ => data.UpgradeDefend,
        };
        AddRow($"{basic.displayName}  {basic.value}" + (upgrade == 0 ? "" : $"  <color=#1FD9A2>+{upgrade}</color>"));
    }
}
