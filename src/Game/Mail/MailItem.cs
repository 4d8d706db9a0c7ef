/*
 * Shows one letter as a list row and passes itself along when tapped, so the listener can read the
 * letter from Data. Setting Data is what redraws the row.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A letter in the list.</summary>
public sealed class MailItem : ListViewItem
{
    private Button mailButton = null!;
    private SceneObject openedImage = null!;
    private SceneObject closedImage = null!;
    private SceneObject waitingGift = null!;
    private Label titleText = null!;
    private Label expiryText = null!;
    private MailGifts gifts = null!;

    public event Action<MailItem>? Event_OnItemClick;

    public MailGameData? Data
    {
        get;
        set
        {
            // Null is stored but draws nothing: the row keeps its old look, and a listener has to
            // check Data before using it.
            field = value;
            if (value != null) Refresh(value);
        }
    }

    /// <summary>As a tap on the row does it.</summary>
    public void OnMailButtonClick() => Event_OnItemClick.Raise(this);

    protected override void OnCreated()
    {
        base.OnCreated();
        mailButton.OnClick.AddListener(OnMailButtonClick);
    }

    private void Refresh(MailGameData mail)
    {
        // Exactly one of the two envelopes is on, by whether the letter has been read.
        openedImage.SetActive(mail.header.HasRead);
        closedImage.SetActive(!mail.header.HasRead);
        waitingGift.SetActive(mail.HasGift);
        titleText.Text = mail.Title;
        expiryText.Text = TextSystem.Format(1230003, mail.DaysLeft);
        gifts.Show(mail);
    }
}
