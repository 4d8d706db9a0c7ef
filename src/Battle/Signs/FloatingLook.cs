/*
 * Picks colours and font size for a floating number from two fixed tables, one by element and one
 * by kind of hit. For chooses the table, and its result is what FloatingText applies to its label.
 */
namespace GameFramework;

/// <summary>How a floating number looks: its colours from top to bottom, and its size.</summary>
internal readonly record struct FloatingLook(Color Top, Color Bottom, float FontSize)
{
    /// <summary>
    /// A kind without an entry makes For throw when such a hit has no element, so a new HitType
    /// needs a line here.
    /// </summary>
    private static readonly Dictionary<HitType, FloatingLook> HitLooks = new()
    {
        [HitType.Normal] = Of("#DFE0E1"),
        [HitType.Crit] = Of("#FFB73C", "#E56518"),
        [HitType.HeadShot] = Of("#E35045", "#CE2B2F", 38),
        [HitType.RecoverHP] = Of("#30C072"),
        [HitType.Rebound] = Of("#EECB6A"),
        [HitType.Block] = Of("#DFE0E1"),
        [HitType.Miss] = Of("#47CF7E"),
        [HitType.HPMaxIncrease] = Of("#FBCE54"),
        [HitType.HPMaxDecrease] = Of("#EF594E"),
        [HitType.SlowDown] = Of("#8CD9F2"),
        [HitType.MoveSpeedIncrease] = Of("#D2323A", "#FA7462", 38),
        [HitType.DamageReduction] = Of("#D2323A", "#FA7462", 38),
        [HitType.DamageIncrease] = Of("#D2323A", "#FA7462", 38),
    };

    /// <summary>
    /// These all keep the default size, so a head shot with an element shows at 26, not 38.
    /// </summary>
    private static readonly Dictionary<Element, FloatingLook> ElementLooks = new()
    {
        [Element.Ice] = Of("#4DB3EE", "#99DCF8"),
        [Element.Fire] = Of("#D66331", "#F6A461"),
        [Element.Thunder] = Of("#EECB6A", "#F8EF9E"),
        [Element.Poison] = Of("#9553EF", "#B994F7"),
        [Element.Wind] = Of("#47CF7E", "#AAECAE"),
    };

    /// <summary>An element shows before the kind of the hit.</summary>
    public static FloatingLook For(in HitStruct hit) => hit.element != Element.None ? ElementLooks[hit.element] : HitLooks[hit.type];

    /// <summary>
    /// Without a bottom colour the top one is used for both ends, which gives a flat colour.
    /// </summary>
    private static FloatingLook Of(string top, string? bottom = null, float fontSize = 26) =>
        new(ColorUtil.ToColor(top), ColorUtil.ToColor(bottom ?? top), fontSize);
}
