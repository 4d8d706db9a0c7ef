using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The chat asks for news every few seconds.</summary>
internal sealed class ChatFeature : GameFeature
{
    public override void Register()
    {
        Quiet(GameProtocolNumber.CmdChatHistoryReq, isPoll: true);
        Quiet(GameProtocolNumber.CmdChatChannelReq, isPoll: true);
    }
}
