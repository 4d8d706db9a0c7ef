/*
 * Opens and closes the emoji panel below the chat and fills its three lists: history, single
 * emojis and groups. Both ways go through Slide, which moves the input controls and the bottom
 * edge of the message list together. Whether emojiPanel is active serves as the open state, which
 * GoBack also reads to close the panel before the chat.
 */
using Zelk.Controls;
using Zelk.Tweens;

namespace GameFramework;

// The emojis come up from below and push everything else away.
public sealed partial class ChatUI
{
    private const float EMOJI_PANEL_SHOW_Y = 350;
    private const float EMOJI_PANEL_ANIMATION_TIME = 0.25f;

    private RectTransform bottomControls = null!;
    private Button emojiButton = null!;
    private SceneObject emojiPanel = null!;
    private ListView emojiHistoryListView = null!;
    private ListView emojiListView = null!;
    private ListView emojiGroupListView = null!;
    private Tween? emojiAnimation;
    /// <summary>
    /// The list's bottom edge at rest. Slide adds to this value and not to the current one, so
    /// interrupted slides add up to no drift.
    /// </summary>
    private float listBottom;

    /// <summary>Puts an emoji behind what is written already, as long as there is room.</summary>
    public void AddEmoji(EmojiListTableData emojiTableData)
    {
        if (Validator.InputLengthLimit >= messageInputField.CharacterCount) messageInputField.Text += $"<sprite={emojiTableData.ID}>";
    }

    private void CreateEmojiPanel()
    {
        listBottom = ((RectTransform)messageListView.Transform).OffsetMin.Y;
        emojiButton.OnClick.AddListener(() =>
        {
            if (emojiPanel.IsActive) HideEmojis();
            else ShowEmojis();
        });
        Wire(emojiHistoryListView, ChatModel.GetEmojiHistory);
        Wire(emojiListView, static index => ChatModel.EmojiList[index]);
        Wire(emojiGroupListView, static index => ChatModel.EmojiGroupList[index]);
        emojiPanel.SetActive(false);
    }

    /// <summary>
    /// The data is fetched by index when a row is refreshed, so rows show what ChatModel holds at
    /// that moment.
    /// </summary>
    private static void Wire(ListView list, Func<int, EmojiListTableData> data) =>
        list.Event_OnRefreshScrollViewItem += (row, index) => row.GetComponent<ChatEmojiItem>()!.Data = data(index);

    private void ShowEmojis()
    {
        emojiPanel.SetActive(true);
        RefreshEmojiHistory();
        emojiListView.Refresh(ChatModel.EmojiList.Count);
        emojiGroupListView.Refresh(ChatModel.EmojiGroupList.Count);
        Slide(EMOJI_PANEL_SHOW_Y, 90);
    }

    private void HideEmojis()
    {
        // The panel vanishes at once; only the controls and the list take time to slide back.
        emojiPanel.SetActive(false);
        Slide(0, 0);
    }

    private void RefreshEmojiHistory() => emojiHistoryListView.Refresh(ChatModel.EmojiHistory.Count);

    private void Slide(float height, float turn)
    {
        // A quick second click would otherwise leave two animations setting the same positions.
        emojiAnimation?.Kill();
        var list = (RectTransform)messageListView.Transform;
        backwardButton.Transform.TurnTo(new(0, 0, turn), EMOJI_PANEL_ANIMATION_TIME);
        // Starts from the present height, so a slide turned round halfway goes back from there.
        // With listBottom at 120, opening ends with the controls at 350 and the list's edge at
        // 470.
        emojiAnimation = Tweening.To(() => bottomControls.AnchoredPosition.Y, value =>
        {
            bottomControls.AnchoredPosition = bottomControls.AnchoredPosition with { Y = value };
            list.OffsetMin = list.OffsetMin with { Y = listBottom + value };
        }, height, EMOJI_PANEL_ANIMATION_TIME).For(this).OnEnd(() =>
        {
            // The visible part of the list has another height now and must be measured before
            // scrolling to the last message.
            messageListView.RefreshViewportSize();
            if (ChatModel.MessageList.Count > 0) messageListView.MoveToTargetPosition(ChatModel.MessageList.Count - 1, false);
        });
    }
}
