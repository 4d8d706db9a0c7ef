/*
 * Shows the sockets of the current slot, both as list rows and as fixed StoneItem views, and asks
 * the server to set gems in or take them out. Both displays get their gem from GemIn, where 0
 * means an empty socket. Setting in goes through StoneListPanel, taking out goes straight to Ask.
 * A reply is written into EquipModel, and the panel redraws on the inlay event and on changes of
 * the bag.
 */
using Com.Zelk.Protocol;
using WireSlot = Com.Zelk.Protocol.EquipType;

namespace GameFramework;

/// <summary>The six sockets of a slot. Their gems stay when another piece is worn there.</summary>
public sealed class StonePanel : StovePanelBase
{
    private const int Sockets = 6;
    private const int Inlay = 1;
    private const int Remove = 2;

    /// <summary>
    /// The position in this list is the socket, so the order of the views in the tree matters.
    /// </summary>
    private readonly List<StoneItem> stoneItems = [];
    private ListView stoneListView = null!;

    protected override BagOperateType bagOperateType => BagOperateType.eGemstone;

    protected override string Badge => RedDotDefine.StoveUIStone;

    protected override void OnCreated()
    {
        base.OnCreated();
        SceneObject.GetComponentsInTree(stoneItems, includeInactive: true);
        stoneListView.Event_OnCreateScrollViewItem += row =>
        {
            var item = row.GetComponent<StoneInlayListItem>()!;
            item.Event_OnClickButton += (gem, socket) => Ask(gem.id, socket, Remove);
            item.Event_OnClickInlay += Item_Event_OnClickInlay;
        };
        stoneListView.Event_OnRefreshScrollViewItem += RefreshRow;
        EquipModel.Event_OnEquipInlayStone += RefreshIfShown;
        BagModel.Event_OnRefreshBag += RefreshIfShown;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // These events are static and outlive the panel. Left subscribed, they would keep calling
        // it after its end.
        EquipModel.Event_OnEquipInlayStone -= RefreshIfShown;
        BagModel.Event_OnRefreshBag -= RefreshIfShown;
    }

    protected override void Refresh()
    {
        stoneListView.Refresh(Sockets);
        for (var socket = 0; socket < stoneItems.Count; socket++)
            stoneItems[socket].RefreshItem(GemIn(socket), socket == 0);
    }

    private void RefreshRow(SceneObject row, int socket)
    {
        var item = row.GetComponent<StoneInlayListItem>()!;
        var gem = GemIn(socket);
        // Data has to be set before Refresh, which chooses between the gem and the offer by it.
        item.Data = gem == 0 ? null : new PropsStoneData(gem, 1);
        // The dot is only for an empty socket with a fitting gem in the bag; a better gem for a
        // filled one isn't announced.
        item.Refresh(socket, gem == 0 && BagModel.GetPropsByType(Zelk.Tables.ItemType.Gem).Exists(held => GemText.Fits(held, curEquipType, socket)));
    }

    /// <summary>
    /// A slot without an entry and a socket beyond the stored ones both count as empty. With 3 gems
    /// stored, socket 4 gives 0.
    /// </summary>
    private int GemIn(int socket) =>
        EquipModel.StoneDic.TryGetValue(curEquipType, out var gems) && socket < gems.Count ? gems[socket].ItemId : 0;

    private void Item_Event_OnClickInlay(int socket)
    {
        // The picker filters by EquipModel.CurSelectEquipType while Ask sends curEquipType, so
        // both must name the same slot.
        if (UISystem.Show<StoneListPanel>(ValueTuple.Create(socket)) is { } picker) picker.SelectStoneCallback = gem => Ask(gem.id, socket, Inlay);
    }

    private void Ask(int gem, int socket, int operation)
    {
        // Kept for the reply, because the player may have turned to another slot by then.
        var slot = curEquipType;
        Requests.Ask<InlayGemResp>(new InlayGemReq { Id = gem, GemPos = (GemPosition)socket, OptType = operation, EquipPos = (WireSlot)slot }, reply =>
        {
            // The model follows the operation named in the reply, the sign of success the one that
            // was asked for.
            EquipModel.EquipInlayStone(slot, reply, socket, reply.OptType == Inlay);
            if (operation == Inlay) Succeed();
        });
    }
}
