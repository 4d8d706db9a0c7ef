/*
 * Keeps the percentages that the entered room sets, for other code to read through Current.
 * RoomGenerateBase.EnterRoom calls Init for each room; Init sorts the table's entries by name
 * through Add. ScaleExp then applies the experience part to a drop.
 */
namespace GameFramework;

/// <summary>What the current room changes about healing, experience and drops.</summary>
public sealed class ChapterMapAttributeData
{
    /// <summary>
    /// The registered callback replaces the object, so read Current each time instead of keeping a
    /// reference.
    /// </summary>
    static ChapterMapAttributeData() => Statics.Register(typeof(ChapterMapAttributeData), static () => Current = new());

    public static ChapterMapAttributeData Current { get; private set; } = new();

    public ValueFloatBase HPAddPercent;

    public ValueBase TrapHitPercent;

    public ValueFloatBase MonsterExpPercent;

    public ValueFloatBase HPDropPercent;

    public ValueFloatBase GoldDropPercent;

    /// <summary>
    /// Init leaves this as it is, so one collector serves successive rooms.
    /// </summary>
    private Fractions exp;

    /// <summary>Takes the attributes of the room that the hero is in.</summary>
    public void Init()
    {
        (HPAddPercent, TrapHitPercent, MonsterExpPercent, HPDropPercent, GoldDropPercent) = (new(), new(), new(), new(), new());
        // The five values are already new here, so a room without attributes ends with none of the
        // previous room's.
        if (BattleManager.BattleModeData?.GetMapAttributes(BattleManager.RoomGenerate.ChapterIndex) is not { } attributes) return;
        foreach (var entry in attributes)
            Add(TableDataSystem.GetSingleAttributeTableData(entry.id)?.Name, entry.value);
    }

    /// <returns>What a monster's experience is worth in this room.</returns>
    public int ScaleExp(int drop) => exp.Collect((MonsterExpPercent.Value + 1) * drop);

    private void Add(string? name, int value)
    {
        // A name without a case, or null for an id missing in the table, changes nothing.
        switch (name)
        {
            case "HPAdd%":
                HPAddPercent.UpdateValuePercent(value);
                break;
            case "TrapHit%":
                TrapHitPercent.UpdateValuePercent(value);
                break;
            case "MonsterExp%":
                MonsterExpPercent.UpdateValuePercent(value);
                break;
            case "HPDrop%":
                HPDropPercent.UpdateValuePercent(value);
                break;
            case "GoldDrop%":
                GoldDropPercent.UpdateValuePercent(value);
                break;
        }
    }
}
