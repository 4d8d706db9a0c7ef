/*
 * Registers the chat and the gift boxes with the game: the ways into their screens, their badges
 * and the handlers for their messages. Gift box pushes go on to GiftBoxModel, while entering or
 * returning initializes ChatModel. The handlers keep no state here and read what they need when
 * they are called.
 */
using Com.Zelk.Protocol;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The chat, which asks for news every few seconds, and the gifts that are shared in it.</summary>
internal sealed class ChatFeature : GameFeature
{
    public override void Register()
    {
        Way(LobbyWay.Chat, static () => UISystem.Show<ChatUI>());
        Serves(ModuleName.Chat, ModuleName.GiftBox);
        Badges(RedDotDefine.ChatGiftBtn, RedDotDefine.ChatTalks);
        Jump(ModuleName.Chat, static () => UISystem.Show<ChatUI>());
        Jump(ModuleName.GiftBox, static () => UISystem.Show<GiftBoxUI>());
        Panel<GiftBoxDetailUI>(2310);
        Quiet(GameProtocolNumber.CmdChatHistoryReq, isPoll: true);
        Quiet(GameProtocolNumber.CmdChatChannelReq, isPoll: true);
        Quiet(GameProtocolNumber.CmdRedPackCanReceiveReq);
        Renewed(GameProtocolNumber.CmdChatHistoryReq, GameProtocolNumber.CmdChatChannelReq, GameProtocolNumber.CmdRedPackCanReceiveReq);
        OnPush<RedPackInfoNotify>(static message => GiftBoxModel.Initialize(message.MyRedInfos));
        OnPush<RedPackAddNotify>(static message => GiftBoxModel.AddGiftBox(message.RedInfos));
        OnPush<RedPackRemoveNotify>(static message => GiftBoxModel.RemoveGiftBox(message.RedInsIds));
        LoginModel.Event_Entered += ChatModel.Initialize;
        LoginModel.Event_Returned += ChatModel.Initialize;
        ChatModel.Event_OnWhisper += static channel =>
        {
            // Nobody reads while fighting; the badges wait in the lobby.
            var isSeen = UISystem.IsOpen<ChatUI>() && ChatModel.CurrentChannel?.Is(channel.type, channel.id) == true;
            // The notice needs the lobby to be open and the whisper's channel not to be on screen.
            // With the chat open on another channel it still appears; without a current channel
            // the whisper counts as unseen.
            if (UISystem.IsOpen<MainUI>() && !isSeen)
                TipsUIManager.Show(TextSystem.Format(1927014, RichText.Literal(channel.userInfo?.Name ?? "")));
        };
    }
}
