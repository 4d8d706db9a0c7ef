/*
 * Works out how battle power, attack, HP and defence would change if the shown piece took the
 * place of the one worn for its type. EquipModel gives the totals with that swap; two
 * HeroAttributeData of the same hero, one without and one with those totals, are then subtracted.
 * The differences are joined into one line of text.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>Says what would change if a piece took the place of the one that is worn.</summary>
public sealed class EquipComparison : BindableBehaviour
{
    private const int Power = 1000208;
    private const int InsteadOf = 1905030;
    private const int NothingWorn = 1905031;

    private Label wornText = null!;
    private Label changeText = null!;

    /// <summary>There is nothing to compare for a piece that is worn already or that the player doesn't own.</summary>
    public void Show(PropsEquipData piece)
    {
        var isShown = piece is { instanceID: not 0, isWorn: false };
        SceneObject.SetActive(isShown);
        if (!isShown) return;
        var worn = EquipModel.WornEquipDict.GetValueOrDefault(piece.EquipType);
        wornText.Text = worn == null ? TextSystem.GetText(NothingWorn) : TextSystem.Format(InsteadOf, worn.Name);
        var totals = EquipModel.GetTotalsWith(piece);
        var hero = HeroModel.CurUseHeroGameData?.ID ?? 0;
        var (before, after) = (new HeroAttributeData(hero), new HeroAttributeData(hero, totals));
        // Power is listed even when it doesn't change, so the line is never empty; the three
        // attributes are left out at a difference of 0.
        var changes = new List<string> { Change(TextSystem.GetText(Power).Trim(), totals.BattlePower - EquipModel.BattlePower) };
        Add(ConstGameData.AttrIDAttack, after.Attack.Value - before.Attack.Value);
        Add(ConstGameData.AttrIDHP, after.HPMax.Value - before.HPMax.Value);
        Add(ConstGameData.AttrIDDefend, after.Defence.Value - before.Defence.Value);
        changeText.Text = string.Join("   ", changes);

        void Add(int attribute, long change)
        {
            if (change != 0) changes.Add(Change(AttributeData.GetOne(attribute, change)!.displayName, change));
        }
    }

    /// <summary>
    /// The arrow takes the place of the sign, so a fall from 1200 to 1150 reads ▼50 and not ▼-50.
    /// </summary>
    private static string Change(string name, long change) => change switch
    {
        > 0 => $"{name} <color=#6BE36E>▲{change}</color>",
        < 0 => $"{name} <color=#FF6F6F>▼{-change}</color>",
        _ => $"{name} =",
    };
}
