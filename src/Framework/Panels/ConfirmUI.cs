using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The one dialog that asks the player something and hands the answer back.</summary>
public class ConfirmUI : BaseUI
{
    private static readonly Queue<Question> waiting = new();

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

    private ResultCallback? callback;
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

    private sealed record Question(string Title, string Content, ResultCallback? Callback, ButtonLayout Layout, int ConfirmText, int CancelText);

    /// <summary>Asks a question that must not be lost: while the dialog is open it waits for its turn.</summary>
    /// <param name="title">May be empty.</param>
    /// <param name="content">The question.</param>
    /// <param name="callback">Gets the answer.</param>
    /// <param name="layout">Which buttons there are.</param>
    /// <param name="confirmText">The confirm button's text.</param>
    /// <param name="cancelText">The cancel button's text.</param>
    public static void Ask(string title, string content, ResultCallback? callback, ButtonLayout layout = ButtonLayout.All,
        int confirmText = 1000202, int cancelText = 1000203)
    {
        waiting.Enqueue(new(title, content, callback, layout, confirmText, cancelText));
        if (!UISystem.IsOpen<ConfirmUI>()) AskNext();
    }

    public override void OnCreate()
    {
        confirmButton.OnClick.AddListener(OnConfirmButtonClick);
        cancelButton.OnClick.AddListener(OnCancelButtonClick);
        closeButton.OnClick.AddListener(OnCancelButtonClick);
        SetCaptions(1000202, 1000203);
        confirmButtonOriginPos = RectOf(confirmButton).AnchoredPosition;
        confirmButtonCenterPos = confirmButtonOriginPos with { X = 0 };
    }

    public override void OnShow() => SetButtonLayout(ButtonLayout.All);

    /// <summary>Fills the dialog. With an item the two texts stand left and right of its icon.</summary>
    public void SetDisplayInfo(string title, string content, ResultCallback? callback, string? content2 = null, int itemId = 0)
    {
        titleText.Text = title;
        titleText.SceneObject.Parent!.SetActive(title.Length > 0);
        contentText.Text = content;
        contentText.SceneObject.SetActive(itemId == 0);
        // The icon and its two texts are a row of their own.
        itemIcon.SceneObject.Parent!.SetActive(itemId > 0);
        this.callback = callback;
        if (itemId <= 0) return;
        contentTxtleft.Text = content;
        contentTxtright.Text = content2 ?? "";
        itemIcon.Sprite = SpriteAtlasSystem.GetProps(itemId);
    }

    public void SetConfirmText(string text) => TextSystem.SetText(confirmButtonText, text);

    public void SetCancelText(string text) => TextSystem.SetText(cancelButtonText, text);

    public void SetButtonLayout(ButtonLayout layout)
    {
        closeButton.SceneObject.SetActive(layout == ButtonLayout.All);
        cancelButton.SceneObject.SetActive(layout != ButtonLayout.OnlyConfirm);
        RectOf(confirmButton).AnchoredPosition = layout == ButtonLayout.OnlyConfirm ? confirmButtonCenterPos : confirmButtonOriginPos;
    }

    /// <summary>Gives the buttons texts that follow the language.</summary>
    protected void SetCaptions(int confirmText, int cancelText)
    {
        TextSystem.SetText(confirmButtonText, confirmText);
        TextSystem.SetText(cancelButtonText, cancelText);
    }

    protected virtual void OnConfirmButtonClick() => Answer(true);

    protected virtual void OnCancelButtonClick() => Answer(false);

    // Hidden first: the answer may ask the next question.
    private void Answer(bool confirm)
    {
        var asked = callback;
        Close();
        asked?.Invoke(confirm);
        if (!UISystem.IsOpen<ConfirmUI>()) AskNext();
    }

    private static void AskNext()
    {
        if (!waiting.TryDequeue(out var question) || UISystem.Show<ConfirmUI>() is not { } dialog) return;
        dialog.SetDisplayInfo(question.Title, question.Content, question.Callback);
        dialog.SetCaptions(question.ConfirmText, question.CancelText);
        dialog.SetButtonLayout(question.Layout);
    }

    private static RectTransform RectOf(Component control) => (RectTransform)control.Transform;
}
