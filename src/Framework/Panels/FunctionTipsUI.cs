using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Explains a feature: a title and a text that can be long.</summary>
public sealed class FunctionTipsUI : BaseUI
{
    private Button closeButton = null!;
    private Label titleText = null!;
    private Label contentText = null!;

    public override void OnCreate() => closeButton.OnClick.AddListener(OnClickCloseButton);

    public void Refresh(int titleTextID, int contentTextID)
    {
        Begin(titleTextID);
        TextSystem.SetText(contentText, contentTextID);
    }

    /// <param name="titleTextID">The title, which follows the language.</param>
    /// <param name="content">A text that is ready to be read.</param>
    public void Refresh(int titleTextID, string content)
    {
        Begin(titleTextID);
        TextSystem.SetText(contentText, content);
    }

    public void OnClickCloseButton() => Close();

    private void Begin(int titleTextID)
    {
        // The last reader may have scrolled down.
        ((RectTransform)contentText.Transform.Parent!).AnchoredPosition = Vector2.Zero;
        TextSystem.SetText(titleText, titleTextID);
    }
}
