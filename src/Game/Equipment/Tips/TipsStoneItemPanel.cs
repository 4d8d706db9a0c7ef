/*
 * Draws the gems of the piece's type into the sockets found in its own tree. A socket beyond the
 * end of the gem list gets 0 and so is drawn empty.
 */
namespace GameFramework;

/// <summary>The sockets of the piece's slot.</summary>
public sealed class TipsStoneItemPanel : TipsChildBasePanel
{
    private readonly List<StoneItem> stoneItems = [];

    public override void RefreshPanel(PropsEquipData data)
    {
        // The search is skipped once it has found sockets, and the same list serves later fills.
        if (stoneItems.Count == 0) SceneObject.GetComponentsInTree(stoneItems, includeInactive: true);
        var gems = EquipModel.StoneDic.GetValueOrDefault(data.EquipType) ?? [];
        for (var socket = 0; socket < stoneItems.Count; socket++)
            stoneItems[socket].RefreshItem(socket < gems.Count ? gems[socket].ItemId : 0, socket == 0);
    }
}
