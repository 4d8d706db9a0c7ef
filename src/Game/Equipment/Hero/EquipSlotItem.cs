using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>A slot of the hero's equipment, with the piece that is worn there or the outline of what belongs there.</summary>
public sealed class EquipSlotItem : BindableBehaviour
{
    private PropsEquipItem propsEquipItem = null!;
    private Image equipTypeImage = null!;
    private Image emptyTipImage = null!;
    private Image upgradeTipImage = null!;
    private Image qualityImage = null!;
    private Button itemButton = null!;
    private Image selectStatus = null!;
    private Shine shine = null!;
    private PropsEquipData? propsData;

    public event Action<EquipSlotItem>? Event_OnClick;

    public EquipType EquipType { get; set; }

    public PropsEquipItem PropsItem => propsEquipItem;

    /// <summary>The piece it shows. Taking it away leaves the pictures to the caller.</summary>
    public PropsEquipData? PropsData
    {
        get => propsData;
        set
        {
            if (propsData == value) return;
            propsData = value;
            propsEquipItem.Data = value;
            if (value != null) Refresh(value);
        }
    }

    public void OnClick() => Event_OnClick.Raise(this);

    public void Refresh(PropsBasicData? data)
    {
        propsEquipItem.SceneObject.SetActive(data != null);
        emptyTipImage.SceneObject.SetActive(data == null);
        upgradeTipImage.SceneObject.SetActive(false);
        qualityImage.SceneObject.SetActive(data != null);
        if (data == null) return;
        qualityImage.Sprite = SpriteAtlasSystem.GetQualityImage(data.Quality);
        propsEquipItem.Refresh();
    }

    /// <summary>Shows an empty slot.</summary>
    /// <param name="equipType">The slot's place, from 0.</param>
    public void Refresh(int equipType)
    {
        Refresh(null);
        equipTypeImage.Sprite = SpriteAtlasSystem.GetEquipTypeIcon(equipType);
    }

    public void SetOperateType(EquipExchangeMode mode)
    {
        if (mode != EquipExchangeMode.eNone) emptyTipImage.SceneObject.SetActive(mode is EquipExchangeMode.eCanEquip or EquipExchangeMode.eCanExchange);
    }

    public void SetSelected(bool isSelected) => selectStatus.SceneObject.SetActive(isSelected);

    /// <summary>The piece has just come, or grown.</summary>
    public void Celebrate() => shine.Play();

    protected override void OnCreated() => itemButton.OnClick.AddListener(OnClick);
}
