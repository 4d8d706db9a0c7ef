/*
 * Adds buff buttons to the battle screen, each of which offers a strength for a video. OnCreate
 * pairs buttons with table rows in buffButtonDic, and OnShow writes their strengths and marks.
 * WatchBuff holds the fight while the offer runs; its callbacks, OnPanelHidden and OnHide can each
 * release it, so holds and releases don't come in pairs.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What lies over a dungeon's battle: as in the main mode, and strengths to be had for a video.</summary>
public sealed class DungeonBattleUI : BattleUI
{
    private readonly List<Button> buffButtons = [];
    private readonly Dictionary<int, Button> buffButtonDic = new(10);
    private SceneObject watchBuffs = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        watchBuffs.GetComponentsInTree(buffButtons, includeInactive: true);
        // Buttons left without a table row stay hidden.
        foreach (var button in buffButtons)
            button.SceneObject.SetActive(false);
        var place = 0;
        foreach (var row in TableDataSystem.GetAllDailyDungeonBuffTableData())
        {
            // With 3 buttons and 5 rows, the first 3 rows get a button and the rest none.
            if (place == buffButtons.Count) break;
            var button = buffButtonDic[row.ID] = buffButtons[place++];
            button.SceneObject.SetActive(true);
            button.OnClick.AddListener(() => WatchBuff(row.ID));
        }
    }

    public override void OnShow()
    {
        base.OnShow();
        HideWayThroughStage();
        foreach (var (id, button) in buffButtonDic)
        {
            var strength = TableDataSystem.GetSingleDailyDungeonBuffTableData(id)!.BuffAtt;
            if (button.SceneObject.GetComponentInTree<Label>(true) is { } label) label.Text = AttributeText.Plus(AttributeData.GetOne(strength.id, strength.value));
            // A buff that can't be watched for is shown as bought.
            SetBuffStatus(button.SceneObject, !DungeonBattleModel.CanWatchBuff(id));
        }
        // Removed first, so that a second OnShow without an OnHide doesn't listen twice.
        UISystem.Event_UIHide -= OnPanelHidden;
        UISystem.Event_UIHide += OnPanelHidden;
    }

    public override void OnHide()
    {
        UISystem.Event_UIHide -= OnPanelHidden;
        // The screen may close during an offer, which would otherwise leave its pause held.
        ReleasePause();
        base.OnHide();
    }

    public override void UpdateChapter() => ShowPlace(DungeonModel.Find(DungeonBattleModel.DungeonId)?.DefaultTable is { } row ? TextSystem.GetText(row.NameText) : "");

    public void WatchBuff(int id)
    {
        if (BattleManager.IsDecided || !DungeonBattleModel.CanWatchBuff(id)) return;
        // The fight rests until the offer is over, in whatever way it ends.
        HoldPause();
        MovieModel.StartMoviePlay(succeed =>
        {
            ReleasePause();
            // The mode can change while the video plays, and the strength is only given in a
            // dungeon's battle.
            if (!succeed || BattleManager.Mode != BattleMode.Dungeon) return;
            DungeonBattleModel.AddWatchBuff(id);
            SetBuffStatus(buffButtonDic[id].SceneObject, true);
        }, () =>
        {
            // Whoever looks at the month card fights on when its page closes.
            if (!UISystem.IsOpen<PrivilegeUI>()) ReleasePause();
        }, source: "DungeonBuff");
    }

    /// <summary>
    /// The button's first child holds both pictures. Without a child nothing is done, and a missing
    /// picture is passed over.
    /// </summary>
    public static void SetBuffStatus(SceneObject button, bool isBought)
    {
        if (button.Transform.ChildCount == 0) return;
        var mark = button.Transform.Children[0].SceneObject;
        mark.FindChild("Lock")?.SetActive(!isBought);
        mark.FindChild("Unlock")?.SetActive(isBought);
    }

    private void OnPanelHidden(BaseUI panel)
    {
        if (panel is PrivilegeUI) ReleasePause();
    }
}
