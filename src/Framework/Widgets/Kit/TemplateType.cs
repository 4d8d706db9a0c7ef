namespace Kit.UI;

/// <summary>The parts of the chat and of the friends that are made from templates of their own.</summary>
public enum TemplateType
{
    ChatPanel = 0,
    ChatChannelItem = 1,
    RedBagItem = 2,
    RedBagReceive = 3,
    RedBagSend = 4,
    FriendPanel = 5,
    FriendMine = 6,
    FriendItemMine = 7,
    FriendReceivePhysical = 8,
    FriendItemReceivePhysical = 9,
    FriendApplyList = 10,
    FriendItemApplyList = 11,
    FriendBlackList = 12,
    FriendItemBlackList = 13,
    FriendAddPanel = 14,
    FriendItemAdd = 15,
    FriendMenu = 16,
}
