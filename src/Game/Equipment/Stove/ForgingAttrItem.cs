using Zelk.Canvases;
using Zelk.Graphics;

namespace GameFramework;

/// <summary>An attribute that forging adds, with its picture.</summary>
public sealed class ForgingAttrItem : NextAttrItem
{
    private Image icon = null!;

    /// <summary>Pictures of attack, health and defence.</summary>
    [Authored] public List<Sprite> sprites = [];

    public override void RefreshCurAttr(int id, int value)
    {
        SetIcon(id);
        base.RefreshCurAttr(id, value);
    }

    /// <summary>Other attributes leave the picture as it is.</summary>
    public void SetIcon(int id)
    {
        var picture = id switch
        {
            ConstGameData.AttrIDAttack or ConstGameData.AttrIDAttackPercent or ConstGameData.PetAttrIDAttack or ConstGameData.PetAttrIDAttackPercent => 0,
            ConstGameData.AttrIDHP or ConstGameData.AttrIDHPPercent or ConstGameData.PetAttrIDHP or ConstGameData.PetAttrIDHPPercent => 1,
            ConstGameData.AttrIDDefend or ConstGameData.AttrIDDefendPercent or ConstGameData.PetAttrIDDefend or ConstGameData.PetAttrIDDefendPercent => 2,
            _ => -1,
        };
        if (picture >= 0) icon.Sprite = sprites[picture];
    }
}
