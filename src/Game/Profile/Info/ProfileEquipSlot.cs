using Com.Zelk.Protocol;
using Zelk.Canvases;
using EquipType = Zelk.Tables.EquipType;

namespace GameFramework;

/// <summary>What another player wears in one place, or the sign of what could be worn there.</summary>
public sealed class ProfileEquipSlot : BindableBehaviour
{
    private Image typeImage = null!;
    private PropsEquipItem equipItem = null!;

    public event Action<PropsEquipData>? Event_OnClick;

    public void Show(EquipType type, ItemEquip? piece)
    {
        typeImage.Sprite = SpriteAtlasSystem.GetEquipTypeIcon((int)type - 1);
        equipItem.SceneObject.SetActive(piece != null);
        if (piece != null) equipItem.Data = PropsEquipData.GetOne(piece.ItemId, piece.Level);
    }

    protected override void OnCreated() => equipItem.Event_OnItemClick += data =>
    {
        if (data != null) Event_OnClick.Raise(data);
    };
}
