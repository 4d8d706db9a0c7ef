/*
 * Registers the friend module with its badge, jump, list request and gift notice, and initialises
 * FriendModel on both entering and returning.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>Friends, and the energy they send each other.</summary>
internal sealed class FriendFeature : GameFeature
{
    public override void Register()
    {
        Serves(ModuleName.Friend);
        Badges(RedDotDefine.FriendBtn);
        Jump(ModuleName.Friend, static () => UISystem.Show<FriendUI>());
        Quiet(GameProtocolNumber.CmdFriendInfoListReq);
        Renewed(GameProtocolNumber.CmdFriendInfoListReq);
        // An unreceived gift sets the flag; a received one leaves it alone, as |= cannot clear it.
        OnPush<FriendGiftEnergyChangeNotify>(static message => FriendModel.ReceiveFriendSendAP |= !message.IsReceived);
        LoginModel.Event_Entered += FriendModel.Initialize;
        LoginModel.Event_Returned += FriendModel.Initialize;
    }
}
