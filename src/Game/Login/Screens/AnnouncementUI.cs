/*
 * Fills a panel with the title and text of the current news each time it is shown, and closes by
 * its button or by the mask.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The news, as the service wrote them.</summary>
public sealed class AnnouncementUI : BaseUI
{
    private Button mask = null!;
    private Button closeButton = null!;
    private Label titleText = null!;
    private Label contentText = null!;
    private ScrollArea page = null!;

    public override void OnCreate()
    {
        mask.OnClick.AddListener(Close);
        closeButton.OnClick.AddListener(Close);
    }

    public override void OnShow()
    {
        // Leaves the panel untouched when there is no news, and must come before the news is
        // fetched.
        if (!AnnouncementModel.HasAnnouncement(AnnouncementModel.News)) return;
        var news = AnnouncementModel.GetAnnouncement(AnnouncementModel.News);
        titleText.Text = news.title ?? "";
        contentText.Text = news.content ?? "";
        // They may have been scrolled down the last time.
        page.NormalizedPosition = Vector2.One;
    }
}
