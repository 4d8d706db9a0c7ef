using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;
using ItemType = Zelk.Tables.ItemType;

namespace GameFramework;

/// <summary>Opens boxes of one kind from the bag, as many as the player wants, on whatever screen shows them.</summary>
public sealed class OpenBoxUI : BindableBehaviour
{
    private Button mask = null!;
    private Button closeButton = null!;
    private Button openButton = null!;
    private Label propsName = null!;
    private Label typeName = null!;
    private PropsBagItem propsBagItem = null!;
    private BaseBoxDropPanel dropObj = null!;

    // Only where there is a choice.
    private PropsEquipTips? propsEquipTips;
    private PropsBagData? propsData;

    /// <summary>The player opens boxes.</summary>
    public event Action<PropsBagData, SelectBoxItemProtocal[]>? OpenBoxEvent;

    /// <summary>Has the server open them, which says by pushes what comes of it.</summary>
    public static void OpenBoxTipsOnOpenBoxEvent(PropsBagData box, SelectBoxItemProtocal[] items)
    {
        if (items.Length == 0) return;
        SoundSystem.PlayOneShot("UI_BoxOpen");
        if (box.PropType == ItemType.SelectBox)
            Requests.Ask(new SelectBoxOpenReq { BoxId = box.id, Count = items.Sum(static item => item.ItemCount), SelectItems = { items } });
        else Requests.Ask(new OpenItemBoxReq { ItemId = items[0].ItemId, Count = items[0].ItemCount });
    }

    /// <param name="id">A box in the bag; for anything else it stays closed.</param>
    public void Show(int id)
    {
        propsData = BagModel.GetPropsByID(id);
        SceneObject.SetActive(true);
        Refresh();
    }

    public void Refresh()
    {
        if (propsData is not { PropType: ItemType.Box or ItemType.SelectBox } box)
        {
            Hide();
            return;
        }
        propsBagItem.Data = box;
        (propsName.Text, typeName.Text) = (box.Name, box.TypeName);
        dropObj.Init(box);
    }

    public void OnOpenButtonClick()
    {
        if (propsData is { } box) OpenBoxEvent?.Invoke(box, dropObj.GetItems());
        Hide();
    }

    public void Hide()
    {
        propsData = null;
        propsEquipTips?.OnClickCloseButton();
        SceneObject.SetActive(false);
    }

    protected override void OnCreated()
    {
        mask.OnClick.AddListener(Hide);
        closeButton.OnClick.AddListener(Hide);
        openButton.OnClick.AddListener(OnOpenButtonClick);
        if (dropObj is SelectBoxDropPanel choices) choices.OnClickEquipEvent += OnOnClickEquipEvent;
    }

    private void OnOnClickEquipEvent(PropsEquipData equip)
    {
        propsEquipTips!.SceneObject.SetActive(true);
        propsEquipTips.Show(equip, true);
    }
}
