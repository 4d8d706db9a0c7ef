/*
 * Shows the chosen chapter with its best time and talent coins, and opens the list of chapters
 * when tapped. OnInit does the drawing; it runs when the chosen id changes and again, with the
 * remembered curId, when the language does.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The chosen chapter; a tap leads to all of them.</summary>
public sealed class MowSingleChapterItem : BindableBehaviour
{
    private const int LongestText = 1060502;

    private Label chapterName = null!;
    private Label longTime = null!;
    private Label percent = null!;
    private Image? picture;
    private int curId;
    private long bestTime;
    private long curTalentPoint;

    public void OnInit(int id)
    {
        // An unknown id leaves both the display and curId as they were.
        if (!TableDataSystem.TryGetSingleMowChapterTableData(id, out var row)) return;
        curId = id;
        // Milliseconds become whole seconds here: 83000 turns into 83, shown as 01:23. A chapter
        // without data gets zeros, so nothing of the previous one remains.
        if (MowChapterModel.GetChapterData(id) is { } known) (bestTime, curTalentPoint) = (known.BestTime / 1000, known.TalentCoin);
        else (bestTime, curTalentPoint) = (0, 0);
        chapterName.Text = TextSystem.GetText(row.NameTextID);
        longTime.SetText($"{TextSystem.GetText(LongestText)}{bestTime / 60:D2}:{bestTime % 60:D2}");
        percent.SetText($"{curTalentPoint}/{row.ItemLimit}");
        if (picture != null) picture.Sprite = MowChapterItem.PictureOf(row);
    }

    protected override void OnCreated()
    {
        GetComponent<Button>()!.OnClick.AddListener(static () => UISystem.Show<MowChapterView>());
        MowManager.Data.MowChapterIdSelect.FollowFromNow(this, OnInit);
        SettingModel.Event_LanguageChanged += OnRefreshLanguageChanged;
    }

    protected override void OnDestroyed() => SettingModel.Event_LanguageChanged -= OnRefreshLanguageChanged;

    private void OnRefreshLanguageChanged()
    {
        // 0 means that no chapter has been drawn yet.
        if (curId != 0) OnInit(curId);
    }
}
