using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>One of the looks of a message.</summary>
public abstract class ChatMessageView : BindableBehaviour
{
    public abstract void Refresh(ChatMessageGameData message);

    /// <summary>Has a tap on the sender's picture open what can be done with them.</summary>
    protected void WireSender(Button? avatarButton, Func<UserHeadShowInfo?> sender) => avatarButton?.OnClick.AddListener(() =>
    {
        if (sender() is { } player) UISystem.Get<ChatUI>()?.ShowUserOperation(avatarButton.Transform.Position, player.RoleId, player.Name);
    });

    protected static void ShowSender(ChatMessageGameData message, AvatarItem avatar, Label? name)
    {
        if (message.senderInfo is not { } sender) return;
        if (sender.HeadId > 0) avatar.Refresh(sender.HeadId, sender.HeadFrameId);
        if (name != null) name.Text = sender.Name;
    }
}
