using Com.Zelk.Protocol;
using EquipType = Zelk.Tables.EquipType;

namespace GameFramework;

/// <summary>A ranking, and who leads it.</summary>
public sealed class RankGameData(int id)
{
    public readonly int id = id;

    /// <summary>The player has liked its first.</summary>
    public bool isLiked;

    /// <summary>Best first.</summary>
    public readonly List<RankItemData> rankItemDataList = [];
    public RankItemData myRankData = new(id, null);
    public int rankFirstSeqNum;

    /// <summary>The first one's profile, once it has come.</summary>
    public UserBaseInfo? rankFirstUserInfo;
    public IReadOnlyList<ItemEquip> rankFirstEquip = [];
    public Hero? rankFirstHero;

    public int WeaponID => rankFirstEquip.LastOrDefault(static piece =>
        TableDataSystem.GetSingleProps_Props(piece.ItemId) is { EquipType: EquipType.Weapon })?.ItemId ?? 0;
}
