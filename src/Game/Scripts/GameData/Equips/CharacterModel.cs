/*
 * Keeps the worn pieces in an array in which a piece's place is its equipment type's number minus
 * one. Initialize fills it by looking the instances up in EquipModel, so EquipModel has to hold
 * its pieces first. WearEquip and UnwearEquip then change single slots and raise their events. The
 * weapon properties read EquipModel's dictionary of worn pieces instead of this array.
 */
namespace GameFramework;

/// <summary>What the hero wears, slot by slot, with the two pets.</summary>
public static class CharacterModel
{
    public const int SlotCount = 8;
    public const int EquipeSlotCount = 6;

    private static readonly PropsEquipData?[] wornEquipDataList = new PropsEquipData?[SlotCount];

    static CharacterModel() => Statics.Register(typeof(CharacterModel), () => Array.Clear(wornEquipDataList), isOfAccount: true);

    public static event Action? Event_OnWearEquip;

    public static event Action? Event_OnUnWearEquip;

    public static IReadOnlyList<PropsEquipData?> WornEquipDataList => wornEquipDataList;

    /// <summary>The worn weapon's item, 0 without one.</summary>
    public static int WeaponID => Weapon?.id ?? 0;

    public static WeaponType WeaponType => Weapon?.PropsTableData.WeaponType ?? WeaponType.NoWeapon;

    public static PropsEquipData? PetLeft => wornEquipDataList[SlotOf(EquipType.PetLeft)];

    public static PropsEquipData? PetRight => wornEquipDataList[SlotOf(EquipType.PetRight)];

    public static int PetLeftID => PetLeft?.id ?? 0;

    public static int PetRightID => PetRight?.id ?? 0;

    private static PropsEquipData? Weapon => EquipModel.WornEquipDict.GetValueOrDefault(EquipType.Weapon);

    /// <param name="serverEquipData">The worn pieces by instance.</param>
    public static void Initialize(IEnumerable<long> serverEquipData)
    {
        Array.Clear(wornEquipDataList);
        foreach (var instanceID in serverEquipData)
            if (EquipModel.GetPropsByInstanceID(instanceID) is { Position: > 0 } piece)
                wornEquipDataList[SlotOf(piece.EquipType)] = piece;
    }

    /// <summary>
    /// The index counts from 0 and must lie between 0 and 7, because it goes to the array
    /// unchecked.
    /// </summary>
    public static void WearEquip(PropsEquipData data, int index)
    {
        (data.isWorn, data.WearIndex) = (true, index);
        wornEquipDataList[index] = data;
        Event_OnWearEquip?.Invoke();
    }

    public static void UnwearEquip(PropsEquipData data)
    {
        // IndexOf gives -1 for a piece that is in no slot. The array is then left alone, but the
        // piece is still marked as not worn and the event is raised.
        var index = Array.IndexOf(wornEquipDataList, data);
        if (index >= 0) wornEquipDataList[index] = null;
        (data.isWorn, data.WearIndex) = (false, -1);
        Event_OnUnWearEquip?.Invoke();
    }

    /// <summary>
    /// Replaces the array entry only: no event is raised, and the worn marks on the piece stay as
    /// they are.
    /// </summary>
    public static void ChangeWeapon(PropsEquipData weaponData) => wornEquipDataList[SlotOf(EquipType.Weapon)] = weaponData;

    /// <param name="position">A slot as equipment names it, from 1.</param>
    public static bool IsSlotEmpty(int position) => wornEquipDataList.All(piece => piece?.Position != position);

    /// <summary>
    /// Type 1 goes to index 0 and type 8 to index 7.
    /// </summary>
    private static int SlotOf(EquipType type) => (int)type - 1;
}
