/*
 * Shows a channel's name, latest message and time, and uncovers a delete button when swiped.
 * Assigning Data closes the row again, so a reused one does not inherit the open state. Drags are
 * handed on to the list's scroll area, or the list could not be scrolled by its rows. Reveal sets
 * isShowDeleteButton and starts a tween that calls Slide, which moves bg and derives the button's
 * opacity from its position.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Inputs;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A channel in the list. Those with a single player can be swiped to the left and thrown away.</summary>
public sealed class ChatChannelItem : ListViewItem, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    /// <summary>
    /// Compared after division by the display's scale: at a scale of 2 the pointer has to travel
    /// 100.
    /// </summary>
    private const float SWIPE_THRESHOLD = 50;
    private const float RevealedX = -70;
    private const float RevealSeconds = 0.25f;

    private Button channelButton = null!;
    private RectTransform bg = null!;
    private AvatarItem avatarItem = null!;
    private Label nameText = null!;
    private Label messageText = null!;
    private Label timeText = null!;
    private Button deleteButton = null!;
    private CanvasGroup deleteButtonCanvasGroup = null!;
    private SceneObject newsDot = null!;
    private bool isShowDeleteButton;
    private Tween? seq;

    public ChatChannelGameData? Data
    {
        get;
        set
        {
            field = value;
            if (value != null) Refresh(value);
        }
    }

    public void OnBeginDrag(PointerData pointer) => ListView?.ScrollArea.OnBeginDrag(pointer);

    public void OnDrag(PointerData pointer)
    {
        ListView?.ScrollArea.OnDrag(pointer);
        // Measured from the point of the press, not from the last event, so slow swipes add up.
        // Once the pointer is more than the threshold above or below that point, the drag counts
        // as scrolling and reveals nothing.
        var way = (pointer.Position - pointer.PressPosition) / Zelk.Platform.Display.Scale;
        if (Data is not { type: ChatType.PlayerChat } || Math.Abs(way.Y) > SWIPE_THRESHOLD) return;
        if (way.X <= -SWIPE_THRESHOLD) Reveal(true);
        else if (way.X >= SWIPE_THRESHOLD) Reveal(false);
    }

    public void OnEndDrag(PointerData pointer) => ListView?.ScrollArea.OnEndDrag(pointer);

    protected override void OnCreated()
    {
        base.OnCreated();
        channelButton.OnClick.AddListener(() =>
        {
            // A tap on an opened row does not enter the channel.
            if (!isShowDeleteButton && Data != null) ChatModel.SwitchChannel(Data);
        });
        deleteButton.OnClick.AddListener(() =>
        {
            if (Data != null) ChatModel.RemoveChannel(Data);
        });
    }

    private static string Describe(ChatMessageGameData message) => message switch
    {
        { type: ChatMessageType.GiftBox, giftBox: { } gift } => TextSystem.Format(1240115, gift.sender?.Name, gift.GetExpireText()),
        { type: ChatMessageType.GiftBox } => TextSystem.GetText(1240117),
        _ => message.textContent,
    };

    // By the player's own clock: the server's days know no summer time.
    private static string TimeOf(ChatMessageGameData message)
    {
        var sent = ToLocal(message.timestamp);
        // Compares calendar days, not hours passed: a message of 23:50 read at 00:10 gets its full
        // date, though it is 20 minutes old.
        return sent.ToString(sent.Date == ToLocal(TimerSystem.TimestampMillisecond).Date ? "HH:mm" : "yyyy-MM-dd HH:mm");

        static DateTime ToLocal(long timeMs) => DateTimeOffset.FromUnixTimeMilliseconds(timeMs).LocalDateTime;
    }

    private void Refresh(ChatChannelGameData channel)
    {
        // A tween still running would go on moving a row that now shows another channel. The flag
        // is cleared before Slide, which copies it to the button.
        seq?.Kill();
        isShowDeleteButton = false;
        Slide(0);
        nameText.Text = channel.Name;
        newsDot.SetActive(ChatModel.HasNews(channel));
        var latest = channel.LatestMessage;
        // The channel's own user goes before the sender of the latest message. With neither, or
        // with a HeadId of 0, the picture stays as it was.
        if ((channel.userInfo ?? latest?.senderInfo) is { HeadId: > 0 } shown) avatarItem.Refresh(shown.HeadId, shown.HeadFrameId);
        messageText.Text = latest == null ? "" : Describe(latest);
        timeText.Text = latest == null ? "" : TimeOf(latest);
    }

    private void Reveal(bool isShown)
    {
        // OnDrag gets here with every move past the threshold; without this check each would start
        // the tween anew.
        if (isShown == isShowDeleteButton) return;
        seq?.Kill();
        isShowDeleteButton = isShown;
        // Starts from where bg is now, so turning back halfway does not make it jump.
        seq = Tweening.To(() => bg.AnchoredPosition.X, Slide, isShown ? RevealedX : 0, RevealSeconds).Ease(Ease.OutCirc).For(this);
    }

    private void Slide(float x)
    {
        bg.AnchoredPosition = bg.AnchoredPosition with { X = x };
        // Opacity follows the position: halfway, at -35, it is -35 / -70 = 0.5.
        deleteButtonCanvasGroup.Alpha = x / RevealedX;
        // Follows the flag and not the opacity, so a closing button stops taking taps from the
        // first step, while it is still visible.
        deleteButtonCanvasGroup.Interactable = deleteButtonCanvasGroup.BlocksRaycasts = isShowDeleteButton;
    }
}
