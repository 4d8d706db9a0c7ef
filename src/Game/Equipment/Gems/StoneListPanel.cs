/*
 * Lists the gems in the bag that fit one socket and hands the picked one to whoever opened the
 * panel. The socket comes as the parameter of OnShow, the slot from EquipModel.CurSelectEquipType.
 * The opener sets SelectStoneCallback after showing the panel, and OnHide clears it again.
 */
using System.Runtime.CompilerServices;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Lets the player pick a gem for a socket of the chosen slot, the best first.</summary>
public sealed class StoneListPanel : BaseUI
{
    private const int Gems = 1080322;
    private const int NoGems = 1080516;
    private const int SoulGems = 1080525;
    private const int NoSoulGems = 1080528;

    /// <summary>
    /// The rows read it by index, so the list view must be refreshed whenever its content changes.
    /// It is filled in OnShow and stays as it was while the panel is open.
    /// </summary>
    private readonly List<PropsBagData> allStoneList = [];
    private Label panelName = null!;
    private Label noneStone = null!;
    private Button closeButton = null!;
    private Button closeMask = null!;
    private ListView stoneItemList = null!;

    /// <summary>Told what was picked. Whoever opens the panel sets it.</summary>
    public Action<PropsBagData>? SelectStoneCallback { get; set; }

    public override void OnCreate()
    {
        closeButton.OnClick.AddListener(Close);
        closeMask.OnClick.AddListener(Close);
        stoneItemList.Event_OnCreateScrollViewItem += row => row.GetComponent<StonePropsListItem>()!.Event_OnClickButton += Pick;
        stoneItemList.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<StonePropsListItem>()!.Data = allStoneList[index];
    }

    /// <param name="param">The socket.</param>
    public override void OnShow(ITuple param)
    {
        // The first element has to be an int; another type would throw at this cast.
        var socket = (int)param[0]!;
        allStoneList.Clear();
        allStoneList.AddRange(BagModel.GetPropsByType(ItemType.Gem).Where(gem => GemText.Fits(gem, EquipModel.CurSelectEquipType, socket))
            .OrderByDescending(static gem => gem.PropsTableData.Level));
        TextSystem.SetText(panelName, socket == 0 ? SoulGems : Gems);
        TextSystem.SetText(noneStone, socket == 0 ? NoSoulGems : NoGems);
        // The parent is switched, so that whatever surrounds the text disappears with it.
        noneStone.SceneObject.Parent!.SetActive(allStoneList.Count == 0);
        stoneItemList.Refresh(allStoneList.Count, true);
    }

    public override void OnLanguageChange() => stoneItemList.Refresh(allStoneList.Count);

    /// <summary>
    /// A callback kept from an earlier visit would set the next gem into the socket of that time.
    /// </summary>
    public override void OnHide() => SelectStoneCallback = null;

    private void Pick(PropsBagData gem)
    {
        // Must come before Close, since hiding the panel clears the callback.
        SelectStoneCallback?.Invoke(gem);
        Close();
    }
}
