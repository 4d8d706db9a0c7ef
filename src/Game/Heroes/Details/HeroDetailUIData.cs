/*
 * Turns the attributes of the hero in use into rows of finished text for HeroDetailUI. UpdateData
 * clears the old rows, reads a fresh HeroAttributeData and adds the rows in the order they are
 * shown. Number writes plain values and Share writes fractions as percentages.
 */
using System.Globalization;

namespace GameFramework;

/// <summary>The attributes of the hero in use, in words.</summary>
public sealed class HeroDetailUIData
{
    public long BattlePower { get; private set; }

    /// <summary>Each row's own name, and what the player reads.</summary>
    public List<(string Key, string Name, string Value)> DataList { get; } = new(20);

    public void UpdateData()
    {
        Clear();
        BattlePower = UserInfoModel.BattlePower;
        // Without a hero in use the list stays empty, but the battle power is already set.
        if (HeroModel.CurUseHeroGameData is not { } hero) return;
        var data = new HeroAttributeData(hero.ID);
        Number("最大生命", 1190005, data.HPMax.Value);
        Number("攻击力", 1190009, data.Attack.Value);
        Number("防御力", 1190011, data.Defence.Value);
        // Attack speed counts from the usual one.
        Share("攻击速度%", 1190023, 1 + data.AttackSpeed.Value);
        Share("闪避率", 1190018, data.MissRate.Value);
        Share("暴击率", 1190019, data.CritRate.Value);
        Share("暴击伤害%", 1190022, data.CritValue.Value);
        Number("对近战伤害", 1190038, data.HitToNear.Value);
        Share("对近战伤害%", 1190039, data.HitToNearPercent.Value, "%");
        Number("对远程伤害", 1190040, data.HitToFar.Value);
        Share("对远程伤害%", 1190041, data.HitToFarPercent.Value, "%");
        Share("静止时减伤%", 1190079, data.StaticReducePercent.Value);
        Share("碰撞减伤%", 1190045, data.BodyHittedReducePercent.Value);
        Number("子弹伤害减免", 1190115, data.BulletReduce.Value);
        Number("红心回复效果", 1190007, data.HPAdd.Value);
        Share("红心回复效果%", 1190008, data.HPAddPercent.Value, "%");
    }

    public void Clear()
    {
        BattlePower = 0;
        DataList.Clear();
    }

    /// <summary>
    /// The cast drops the fraction and does not round: 99.9 reads 99.
    /// </summary>
    private void Number(string key, int nameID, double value) => DataList.Add((key, TextSystem.GetText(nameID), ((long)value).ToString(CultureInfo.InvariantCulture)));

    /// <summary>
    /// The value is a fraction of one: 0.125 reads 12.5%, and an attack speed bonus of 0.2, passed
    /// as 1.2, reads 120.0%. The unit is added to the name, not to the value.
    /// </summary>
    private void Share(string key, int nameID, double value, string unit = "") =>
        DataList.Add((key, TextSystem.GetText(nameID) + unit, (value * 100).ToString("F1", CultureInfo.InvariantCulture) + "%"));
}
