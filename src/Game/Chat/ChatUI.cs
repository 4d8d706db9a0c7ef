/*
 * Shows the messages of the current channel, the line to write in and a panel to change channels.
 * ChatModel holds the data, and its events redraw this screen from OnCreate until it is destroyed,
 * even while it is hidden. The message list asks HeightOf for each row's size, which is measured
 * once and kept on the message. Send passes the text to ChatModel and starts a cooldown that
 * OnUpdate counts down; a disabled sendButton is the sign that it runs.
 */
using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What was said in a channel, and the line to answer.</summary>
public sealed partial class ChatUI : BaseUI
{
    private const float TEXT_ITEM_HEIGHT_ADDON = 90;
    private const float TEXT_ITEM_MIN_HEIGHT = 110;
    private const float GIFTBOX_ITEM_HEIGHT = 280;
    private const float SYSTEM_ITEM_HEIGHT_ADDON = 4;
    /// <summary>
    /// Negative, as it is added to the row's width: a row of 900 leaves 660 for text.
    /// </summary>
    private const float MAX_TEXT_WIDTH_ADDON = -240;
    private const float MostOfChannelName = 96;
    private const float RoomAroundChannelName = 26;
    private const float InputMargin = 16;

    private Label titleText = null!;
    private Button backwardButton = null!;
    private Button channelButton = null!;
    private Button friendButton = null!;
    private Button giftBoxButton = null!;
    /// <summary>
    /// Used to measure texts; CalculateMessageSize overwrites its content on each call.
    /// </summary>
    private Label messageMeasureText = null!;
    private ListView messageListView = null!;
    private SceneObject emptyTip = null!;
    private Label channelNameText = null!;
    private TextField messageInputField = null!;
    private RectTransform messageInputFieldTextArea = null!;
    private Button sendButton = null!;
    private Label sendButtonText = null!;
    private SceneObject channelPanel = null!;
    private Button channelPanelMask = null!;
    private Button channelPanelCloseButton = null!;
    private ListView channelListView = null!;
    private UserOperationPanel userOperationPanel = null!;
    /// <summary>
    /// Seconds until the next message may be sent; it counts only while sendButton is disabled.
    /// </summary>
    private float cooldownTimer;

    private InputFieldValidator Validator => messageInputField.GetComponent<InputFieldValidator>()!;

    private float MessageItemWidth => messageListView.ItemSize.X;

    private float MaxTextWidth => MessageItemWidth + MAX_TEXT_WIDTH_ADDON;

    public override void OnCreate()
    {
        RedDotManager.Register(RedDotDefine.ChatTalks, channelButton.SceneObject, false);
        RedDotManager.Register(RedDotDefine.FriendBtn, friendButton.SceneObject, false);
        RedDotManager.Register(RedDotDefine.ChatGiftBtn, giftBoxButton.SceneObject, false);
        Validator.SetInputLengthLimit(GameConfig.GetChatMessageLengthLimit());
        channelButton.OnClick.AddListener(ShowChannels);
        channelPanelMask.OnClick.AddListener(HideChannels);
        channelPanelCloseButton.OnClick.AddListener(HideChannels);
        friendButton.OnClick.AddListener(static () => GotoTargetFunction.GotoByFunction(ModuleName.Friend));
        giftBoxButton.OnClick.AddListener(static () => GotoTargetFunction.GotoByFunction(ModuleName.GiftBox));
        backwardButton.OnClick.AddListener(GoBack);
        sendButton.OnClick.AddListener(Send);
        messageInputField.OnSubmit.AddListener(_ =>
        {
            // The keyboard can submit during the cooldown as well. Nothing is sent then, but the
            // field keeps the focus.
            if (sendButton.Interactable) Send();
            else KeepWriting();
        });
        messageListView.Event_OnCalculateItemSize += index => new(MessageItemWidth, HeightOf(ChatModel.MessageList[index]));
        messageListView.Event_OnRefreshScrollViewItem += static (row, index) =>
        {
            // A row may ask for an index that the list no longer has after it became shorter.
            if (index < ChatModel.MessageList.Count) row.GetComponent<ChatMessageItem>()!.Data = ChatModel.MessageList[index];
        };
        channelListView.Event_OnRefreshScrollViewItem += static (row, index) =>
        {
            if (index < ChatModel.ChannelList.Count) row.GetComponent<ChatChannelItem>()!.Data = ChatModel.ChannelList[index];
        };
        CreateEmojiPanel();
        Subscribe(true);
        channelPanel.SetActive(false);
        userOperationPanel.Hide();
        TextSystem.SetText(sendButtonText, 1240013);
    }

    public override void OnShow()
    {
        RefreshMessage(false);
        RefreshChannels();
        if (ChatModel.MessageList.Count > 0) messageListView.MoveToTargetPosition(ChatModel.MessageList.Count - 1, false);
        // The player's bars make way for the chat, and OnHide brings them back.
        UISystem.Hide<PlayerInfoPropsUI>();
        UISystem.Hide<PlayerInfoHeadUI>();
    }

    public override void OnHide()
    {
        userOperationPanel.Hide();
        UISystem.Show<PlayerInfoPropsUI>();
        UISystem.Show<PlayerInfoHeadUI>();
    }

    public override void OnLanguageChange()
    {
        RefreshMessage(true);
        RefreshChannels();
    }

    /// <summary>Opens what can be done with another player, beside their picture.</summary>
    public void ShowUserOperation(Vector3 position, long roleID, string name) => userOperationPanel.Show(roleID, name, position);

    public void RefreshMessage(bool forceUpdate)
    {
        ShowMessages(forceUpdate);
        var channel = ChatModel.CurrentChannel;
        // False without a channel too, so the name below is read only from one that exists.
        var isWorld = channel is { type: not Com.Zelk.Protocol.ChatType.PlayerChat };
        channelNameText.SceneObject.SetActive(isWorld);
        channelNameText.Text = isWorld ? $"[{channel!.Name}]" : "";
        // Comes after the name is set, because its measured width decides where the text begins. A
        // name 60 wide gives 26 + 60 = 86, one of 200 is capped at 96 and gives 122; a talk with a
        // player starts at 16.
        messageInputFieldTextArea.OffsetMin = messageInputFieldTextArea.OffsetMin with { X = isWorld ? InputAfter(channelNameText) : InputMargin };
        titleText.Text = TextSystem.Format(1240014, channel?.Name ?? "");
    }

    /// <summary>The room that a text takes.</summary>
    public Vector2 CalculateMessageSize(string message)
    {
        messageMeasureText.Text = message;
        // A little more than it measures, or rounding would break the line.
        var width = Math.Min(MathF.Ceiling(messageMeasureText.PreferredWidth) + 1, MaxTextWidth);
        // The height depends on the final width: a text cut off at MaxTextWidth wraps and grows
        // taller.
        return new(width, MathF.Ceiling(messageMeasureText.PreferredHeightAt(width)));
    }

    protected override void OnUpdate()
    {
        // An enabled button means that no cooldown runs, so most of the work here is skipped.
        if (sendButton.Interactable) return;
        cooldownTimer -= Clock.Delta;
        if (cooldownTimer >= 0)
        {
            // Rounded to whole seconds: 2.6 left reads 3, and 0.4 reads 0.
            sendButtonText.SetText($"{cooldownTimer:F0}");
            return;
        }
        TextSystem.SetText(sendButtonText, 1240013);
        sendButton.Interactable = true;
        Validator.Disabled = false;
    }

    protected override void OnDestroyed() => Subscribe(false);

    /// <summary>
    /// Removes each handler before adding it, so subscribing twice does not make one event redraw
    /// twice.
    /// </summary>
    private void Subscribe(bool isOn)
    {
        ChatModel.Event_OnSwitchChannel -= OnSwitchChannel;
        ChatModel.Event_OnChannelChanged -= RefreshChannels;
        ChatModel.Event_OnReceiveNewMessage -= RefreshChannels;
        ChatModel.Event_OnCurrentChannelReceiveNewMessage -= OnNewMessage;
        ChatModel.Event_OnEmojiHistoryChanged -= RefreshEmojiHistory;
        if (!isOn) return;
        ChatModel.Event_OnSwitchChannel += OnSwitchChannel;
        ChatModel.Event_OnChannelChanged += RefreshChannels;
        ChatModel.Event_OnReceiveNewMessage += RefreshChannels;
        ChatModel.Event_OnCurrentChannelReceiveNewMessage += OnNewMessage;
        ChatModel.Event_OnEmojiHistoryChanged += RefreshEmojiHistory;
    }

    private float HeightOf(ChatMessageGameData message)
    {
        // Gift boxes have a fixed height and are never measured.
        if (message.type == ChatMessageType.GiftBox) return GIFTBOX_ITEM_HEIGHT;
        // A height of zero or less means not measured yet. The pattern always matches and only
        // gives the result a name, so that one measurement fills both fields.
        if (message.messageHeight <= 0)
            (message.messageWidth, message.messageHeight) = CalculateMessageSize(message.textContent) is var size ? (size.X, size.Y) : default;
        // A text 15 high would get 105 and is raised to 110; one 40 high gets 130. Other kinds
        // have no minimum, so 40 becomes 44.
        return message.type == ChatMessageType.Text
            ? Math.Max(message.messageHeight + TEXT_ITEM_HEIGHT_ADDON, TEXT_ITEM_MIN_HEIGHT)
            : message.messageHeight + SYSTEM_ITEM_HEIGHT_ADDON;
    }

    private void Send()
    {
        // Comes before the checks, so the focus returns to the field even when the text is turned
        // down.
        KeepWriting();
        var text = messageInputField.Text;
        // Blank text and blocked words each end with a tip. If SendMessage returns false, the text
        // stays in the field and no cooldown starts.
        if (string.IsNullOrWhiteSpace(text)) TipsUIManager.ShowByTextID(1240020);
        else if (Validator.hasBlockWords) TipsUIManager.ShowByTextID(1160058);
        else if (ChatModel.SendMessage(text, data => TakeAnswer(data, text)))
        {
            // The callback holds its own copy of the text, so TakeAnswer can put it back after a
            // refusal although the field is emptied here.
            messageInputField.Text = "";
            // The button and the validator stay off until OnUpdate has counted the cooldown down,
            // and it turns both on again.
            sendButton.Interactable = false;
            Validator.Disabled = true;
            cooldownTimer = GameConfig.GetChatSendMessageCooldown();
        }
    }

    // Who talks has the next sentence ready.
    private void KeepWriting() => Selection.Select(messageInputField.SceneObject);

    // What nobody heard can be sent again, unless the player writes something else by now.
    private void TakeAnswer(NetworkGameData data, string text)
    {
        if (!data.IsGranted() && messageInputField.Text.Length == 0) messageInputField.Insert(text);
    }

    private void GoBack()
    {
        // One button with two steps: the first press closes an open emoji panel, the next one the
        // chat.
        if (emojiPanel.IsActive) HideEmojis();
        else Close();
    }

    private void ShowChannels()
    {
        // Has to be active before the refresh, which does nothing for a hidden panel.
        channelPanel.SetActive(true);
        RefreshChannels();
    }

    private void HideChannels() => channelPanel.SetActive(false);

    private void RefreshChannels()
    {
        // Events for new messages arrive while the panel is closed too. The list can skip them,
        // since ShowChannels fills it when it opens.
        if (channelPanel.IsActiveInTree) channelListView.Refresh(ChatModel.ChannelList.Count);
    }

    private void OnSwitchChannel()
    {
        // Forced, because the new channel may have as many messages as the old one and its rows
        // would still be different.
        RefreshMessage(true);
        if (ChatModel.MessageList.Count > 0) messageListView.MoveToTargetPosition(ChatModel.MessageList.Count - 1, false);
        HideChannels();
    }

    private static float InputAfter(Label name) => RoomAroundChannelName + Math.Min(name.PreferredWidth, MostOfChannelName);

    private void ShowMessages(bool forceUpdate)
    {
        // This also runs from events while the chat is hidden, and messages must not count as seen
        // then.
        if (UISystem.IsOpen<ChatUI>()) ChatModel.SeeCurrentChannel();
        messageListView.Refresh(ChatModel.MessageList.Count, forceUpdate);
        emptyTip.SetActive(ChatModel.MessageList.Count == 0);
    }

    private void OnNewMessage()
    {
        // There may be as many as before, and others: a talk that the player began gives way to the server's.
        ShowMessages(forceUpdate: true);
        // Glides to the newest message, whereas opening the chat or changing the channel jumps
        // there.
        messageListView.MoveToTargetPositionAnimated(ChatModel.MessageList.Count - 1, false);
    }
}
