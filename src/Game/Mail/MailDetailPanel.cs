/*
 * Shows one letter with its gifts, and sends the requests to mark it read and to claim it. Nothing
 * is changed in the letter here: the header is only read, and its new state comes from elsewhere.
 * ShowMail must come first, as the other methods work on the letter it stores.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The open letter.</summary>
public sealed class MailDetailPanel : BindableBehaviour
{
    private Button mask = null!;
    private Button closeButton = null!;
    private Label mailTitleText = null!;
    private Label contentText = null!;
    private SceneObject giftArea = null!;
    private MailGifts gifts = null!;
    private Button receiveButton = null!;
    private MailGameData? mail;

    public void ShowMail(MailGameData opened)
    {
        SceneObject.SetActive(true);
        mail = opened;
        receiveButton.Interactable = !opened.header.HasReceive;
        giftArea.SetActive(opened.header.Item.Count > 0);
        gifts.Show(opened);
        RefreshText();
        // Sent only for a letter not yet read, so opening it again later costs no request.
        if (!opened.header.HasRead) NetworkSystem.SendCache(new MailReadReq { MailId = opened.header.MailId });
    }

    public void RefreshText()
    {
        // A change of language can call this before any letter was opened.
        if (mail == null) return;
        mailTitleText.Text = mail.Title;
        contentText.Text = mail.Content;
        // The last letter may have been scrolled down.
        ((RectTransform)contentText.Transform.Parent!).AnchoredPosition = Vector2.Zero;
    }

    /// <summary>As a tap on the button does it.</summary>
    public void OnReceiveButtonClick()
    {
        // The panel closes without waiting for the answer.
        if (mail != null) NetworkSystem.SendCache(new MailReceiveReq { MailId = mail.header.MailId });
        Hide();
    }

    protected override void OnCreated()
    {
        mask.OnClick.AddListener(Hide);
        closeButton.OnClick.AddListener(Hide);
        receiveButton.OnClick.AddListener(OnReceiveButtonClick);
    }

    private void Hide() => SceneObject.SetActive(false);
}
