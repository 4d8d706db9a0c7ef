/*
 * Shows one chapter as a list row, open or locked, and makes it the chosen one when tapped. The
 * list calls OnInit for each row it fills, which stores the id and the open state that
 * OnItemBtnClick later relies on. A tap on an open chapter writes the choice to the run data and
 * the preferences and hides the list; a locked one brings up a tip.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;
using Zelk.Platform;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A chapter in the list of all.</summary>
public sealed class MowChapterItem : ListViewItem
{
    private const int LockedTip = 1930033;

    private static readonly Color OpenTextColor = ColorUtil.ToColor("#FFBE4B");
    private static readonly Color CloseTextColor = ColorUtil.ToColor("#AAAAAA");
    private static readonly Color BackgroundColor = ColorUtil.ToColor("#666666");

    private Image background = null!;
    private Label chapterName = null!;
    private Label longTime = null!;
    private Label percent = null!;
    private SceneObject open = null!;
    private SceneObject close = null!;
    private int chapterId;
    private bool isOpen;

    public static Sprite? PictureOf(MowChapterTableData row) => SpriteAtlasSystem.GetSprite("G_Item_MowMap_" + row.MainStageID, AtlasName.MowAtlas);

    public void OnInit(int id)
    {
        // The id must have a table row, since a null would fail at PictureOf below.
        var row = TableDataSystem.GetSingleMowChapterTableData(id)!;
        // A chapter counts as open when the model holds data for it; null means locked.
        var known = MowChapterModel.GetChapterData(id);
        (chapterId, isOpen) = (id, known != null);
        open.SetActive(isOpen);
        longTime.SceneObject.SetActive(isOpen);
        close.SetActive(!isOpen);
        background.Sprite = PictureOf(row);
        background.Color = isOpen ? Color.White : BackgroundColor;
        chapterName.Text = TextSystem.GetText(row.NameTextID);
        chapterName.Color = isOpen ? OpenTextColor : CloseTextColor;
        // BestTime is in milliseconds: 125000 becomes 125 seconds and is shown as 02:05. Without
        // data it is 0.
        var seconds = (known?.BestTime ?? 0) / 1000;
        longTime.SetText($"{seconds / 60:D2}:{seconds % 60:D2}");
        percent.SetText($"<color=#1FD8A1>{known?.TalentCoin ?? 0}</color>/{row.ItemLimit}");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        GetComponent<Button>()!.OnClick.AddListener(OnItemBtnClick);
    }

    private void OnItemBtnClick()
    {
        if (!isOpen)
        {
            TipsUIManager.ShowByTextID(LockedTip);
            return;
        }
        // MowSingleChapterItem follows this value and redraws itself from it.
        MowManager.Data.MowChapterIdSelect.Value = chapterId;
        Preferences.Set(ConstManager.MowChapterIdSelect, chapterId);
        UISystem.Hide<MowChapterView>();
    }
}
