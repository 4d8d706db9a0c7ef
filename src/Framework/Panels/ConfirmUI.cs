using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>
/// The one dialog that asks the player something and hands the answer back. Every question gets one: those that come meanwhile wait,
/// and one that is taken off the screen comes back.
/// </summary>
public class ConfirmUI : BaseUI
{
    private const int Confirm = 1000202;
    private const int Cancel = 1000203;

    // Above the lessons, which lie over every other question.
    private const int NewsOrder = 8310;

    private const string Loading = "LoadingUI";

    private static readonly LinkedList<Question> waiting = new();

    private Label titleText = null!;
    private Label contentText = null!;
    private Button confirmButton = null!;
    private Button cancelButton = null!;
    private Button closeButton = null!;
    private Label confirmButtonText = null!;
    private Label cancelButtonText = null!;
    private Image itemIcon = null!;
    private Label contentTxtleft = null!;
    private Label contentTxtright = null!;

    private Question? asked;
    private Vector2 confirmButtonOriginPos;
    private Vector2 confirmButtonCenterPos;

    static ConfirmUI() => Statics.Register(typeof(ConfirmUI), waiting.Clear);

    public delegate void ResultCallback(bool confirm);

    public enum ButtonLayout
    {
        All = 0,
        NoClose = 1,
        OnlyConfirm = 2,
    }

    /// <summary>The button of the answer that gives something up.</summary>
    public enum RedButton
    {
        None,
        Confirm,
        Cancel,
    }

    /// <summary>A question is open, be it whether to leave the game.</summary>
    public static bool IsAsking => UISystem.IsOpen<ConfirmUI>() || UISystem.IsOpen<QuitGameUI>();

    /// <param name="ID">Follows the language.</param>
    /// <param name="Text">Takes the place of an id.</param>
    private readonly record struct Caption(int ID, string? Text = null);

    private sealed record Question(string Title, string Content, ResultCallback? Callback, string? Content2, int ItemID)
    {
        public ButtonLayout Layout { get; init; }

        public RedButton Red { get; init; }

        public Caption ConfirmText { get; init; } = new(Confirm);

        public Caption CancelText { get; init; } = new(Cancel);

        /// <summary>Nothing else can be answered before.</summary>
        public bool IsNews { get; init; }
    }

    /// <summary>Asks, as soon as no other question is open.</summary>
    /// <param name="title">May be empty.</param>
    /// <param name="content">The question.</param>
    /// <param name="callback">Gets the answer, once.</param>
    /// <param name="layout">Which buttons there are.</param>
    /// <param name="confirmText">The confirm button's text.</param>
    /// <param name="cancelText">The cancel button's text.</param>
    /// <param name="itemId">An item whose icon stands behind the question, such as its price.</param>
    /// <param name="content2">What stands behind the icon.</param>
    /// <param name="red">Warns of an answer.</param>
    public static void Ask(string title, string content, ResultCallback? callback, ButtonLayout layout = ButtonLayout.All,
        int confirmText = Confirm, int cancelText = Cancel, int itemId = 0, string? content2 = null, RedButton red = RedButton.None)
    {
        waiting.AddLast(new Question(title, content, callback, content2, itemId) { Layout = layout, ConfirmText = new(confirmText), CancelText = new(cancelText), Red = red });
        AskNext();
    }

    /// <summary>Asks at once what all else has to wait for. A question that is open comes back after this one.</summary>
    /// <inheritdoc cref="Ask"/>
    public static void AskNow(string title, string content, ResultCallback? callback, ButtonLayout layout, int confirmText, int cancelText = Cancel, RedButton red = RedButton.None)
    {
        var question = new Question(title, content, callback, null, 0) { Layout = layout, ConfirmText = new(confirmText), CancelText = new(cancelText), Red = red, IsNews = true };
        if ((UISystem.Get<ConfirmUI>() ?? UISystem.Show<ConfirmUI>()) is { } dialog) dialog.Interrupt(question);
        else waiting.AddFirst(question);
    }

    /// <summary>Nobody waits for an answer any more.</summary>
    public static void Forget()
    {
        waiting.Clear();
        if (UISystem.Get<ConfirmUI>() is not { } dialog) return;
        dialog.asked = null;
        dialog.Close();
    }

    /// <summary>The question with this callback doesn't matter any more.</summary>
    public static void Withdraw(ResultCallback callback)
    {
        foreach (var question in waiting.Where(question => question.Callback == callback).ToList())
            waiting.Remove(question);
        if (UISystem.Get<ConfirmUI>() is not { } dialog || dialog.asked?.Callback != callback) return;
        dialog.asked = null;
        dialog.Close();
        AskNext();
    }

    public override void OnCreate()
    {
        confirmButton.OnClick.AddListener(OnConfirmButtonClick);
        cancelButton.OnClick.AddListener(OnCancelButtonClick);
        closeButton.OnClick.AddListener(OnCancelButtonClick);
        SetCaptions(Confirm, Cancel);
        confirmButtonOriginPos = RectOf(confirmButton).AnchoredPosition;
        confirmButtonCenterPos = confirmButtonOriginPos with { X = 0 };
    }

    public override void OnShow() => Arrange(asked?.Layout ?? ButtonLayout.All);

    /// <summary>Asks at once, on the dialog that was just shown. A question that is open comes back after this one.</summary>
    public void SetDisplayInfo(string title, string content, ResultCallback? callback, string? content2 = null, int itemId = 0) =>
        Interrupt(new(title, content, callback, content2, itemId));

    public void SetConfirmText(string text) => Change(question => question with { ConfirmText = new(0, text) });

    public void SetCancelText(string text) => Change(question => question with { CancelText = new(0, text) });

    public void SetButtonLayout(ButtonLayout layout) => Change(question => question with { Layout = layout });

    public override void OnHide()
    {
        if (asked is not { } hidden) return;
        asked = null;
        waiting.AddFirst(hidden);
        // Whoever closes all panels would close it again.
        AskLater().Forget();
    }

    /// <summary>Fills the dialog. With an item the two texts stand left and right of its icon.</summary>
    protected void Fill(string title, string content, string? content2 = null, int itemId = 0)
    {
        titleText.Text = title;
        titleText.SceneObject.Parent!.SetActive(title.Length > 0);
        contentText.Text = content;
        contentText.SceneObject.SetActive(itemId == 0);
        // The icon and its two texts are a row of their own.
        itemIcon.SceneObject.Parent!.SetActive(itemId > 0);
        if (itemId <= 0) return;
        contentTxtleft.Text = content;
        contentTxtright.Text = content2 ?? "";
        itemIcon.Sprite = SpriteAtlasSystem.GetProps(itemId);
    }

    /// <summary>Gives the buttons texts that follow the language.</summary>
    protected void SetCaptions(int confirmText, int cancelText, RedButton red = RedButton.None) => Write(new(confirmText), new(cancelText), red);

    protected virtual void OnConfirmButtonClick() => Answer(true);

    protected virtual void OnCancelButtonClick() => Answer(false);

    private static void AskNext()
    {
        if (waiting.First is not { Value: var next } || UISystem.IsOpen<ConfirmUI>() || UISystem.Show<ConfirmUI>() is not { } dialog) return;
        waiting.RemoveFirst();
        dialog.Present(next);
    }

    private static async Task AskLater()
    {
        await Wait.NextFrame();
        // It lies above every question.
        await Wait.Until(static () => !UISystem.IsOpen(Loading));
        AskNext();
    }

    private static void Tell(Question? answered, bool confirm)
    {
        try
        {
            answered?.Callback?.Invoke(confirm);
        }
        finally
        {
            AskNext();
        }
    }

    // Hidden first: the answer may ask the next question.
    private void Answer(bool confirm)
    {
        var answered = asked;
        asked = null;
        Close();
        Tell(answered, confirm);
    }

    private void Interrupt(Question question)
    {
        if (asked != null) waiting.AddFirst(asked);
        Present(question);
    }

    private void Change(Func<Question, Question> change) => Present(change(asked ?? new("", "", null, null, 0)));

    private void Present(Question question)
    {
        asked = question;
        if (question.IsNews) UICanvas.SortingOrder = NewsOrder;
        Fill(question.Title, question.Content, question.Content2, question.ItemID);
        Write(question.ConfirmText, question.CancelText, question.Red);
        Arrange(question.Layout);
    }

    private void Arrange(ButtonLayout layout)
    {
        closeButton.SceneObject.SetActive(layout == ButtonLayout.All);
        cancelButton.SceneObject.SetActive(layout != ButtonLayout.OnlyConfirm);
        RectOf(confirmButton).AnchoredPosition = layout == ButtonLayout.OnlyConfirm ? confirmButtonCenterPos : confirmButtonOriginPos;
    }

    private void Write(Caption confirmText, Caption cancelText, RedButton red)
    {
        Write(confirmButton, confirmButtonText, confirmText, red == RedButton.Confirm ? ButtonStyleType.eRed : ButtonStyleType.eYellow);
        Write(cancelButton, cancelButtonText, cancelText, red == RedButton.Cancel ? ButtonStyleType.eRed : ButtonStyleType.eBlue);
    }

    private static void Write(Button button, Label label, Caption caption, ButtonStyleType style)
    {
        if (caption.Text != null) TextSystem.SetText(label, caption.Text);
        else TextSystem.SetText(label, caption.ID);
        button.GetComponent<Image>()!.Sprite = SpriteAtlasSystem.GetButtonByStyle(style, ButtonSizeType.eMiddle);
        label.Color = ColorDefine.ButtonTextColor(style);
    }

    private static RectTransform RectOf(Component control) => (RectTransform)control.Transform;
}
