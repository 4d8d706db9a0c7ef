/*
 * Routes item messages pushed by the server to the code that keeps or shows them. Register only
 * wires the handlers, and each runs when its message arrives.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>What the player carries, and what comes in.</summary>
internal sealed class ItemsFeature : GameFeature
{
    public override void Register()
    {
        OnPush<ItemGemUpdateNotify>(static message => BagModel.SetPropsCount(message.Item.Id, message.Item.ItemId, message.Item.Count));
        OnPush<ItemBoxUpdateNotify>(static message => BagModel.SetPropsCount(message.Item.Id, message.Item.ItemId, message.Item.Count));
        OnPush<ItemStuffUpdateNotify>(static message => BagModel.SetPropsCount(message.Item.Id, message.Item.ItemId, message.Item.Count));
        OnPush<ItemEquipUpdateNotify>(static message => BagModel.SetPieces(message.Item, message.IsAdd));
        OnPush<SelectBoxNotify>(static message => BagModel.InitSelectBoxes(message.SelectBoxes));
        OnPush<SelectBoxUpdateNotify>(static message => BagModel.SetSelectBox(message.SelectBox));
        // Shows the gain, lights badges and asks for some boxes to be opened, but writes no
        // amounts to the bag; those come through the update messages above.
        OnPush<ShowGainItemsNotify>(static message => TipsUIManager.SetTipsItemDatas(message.Item));
        OnPush<OpenEquipBoxNotify>(static message => UserInfoModel.InitEquipBoxData(message.EquipBoxes));
    }
}
