/*
 * Turns game events into story lines. Showing or hiding a panel, or a room made ready or cleared,
 * hands StorySystem.Trigger a filter for the lines that fit, and Event_OnStoryStart then opens the
 * panel for the line that starts. The static constructor hands Connect, which makes these
 * subscriptions, to Statics.Register.
 */
using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>The moments at which somebody has something to say.</summary>
internal sealed class StoryFeature : GameFeature
{
    private const int OnShown = 1;
    private const int OnHidden = 2;
    private const int OnCleared = 4;

    static StoryFeature() => Statics.Register(typeof(StoryFeature), static () => { }, Connect);

    public override void Register() => OnClientData(ClientDataType.Dialog, StorySystem.LoadServerData);

    private static void Connect()
    {
        StorySystem.Event_OnStoryStart += static line =>
        {
            // NPC 0 means that nobody speaks, so the line goes over the whole screen.
            if (line.NPC != 0) UISystem.Show<StoryUI>();
            else UISystem.Show<GuideStoryUI>();
        };
        UISystem.Event_UIShow += static panel => StorySystem.Trigger(line => line.TriggerTime == OnShown && line.TriggerUI == panel.Name);
        // The second filter bites only for BattleSettlementUI: a TriggerParam of [1, 7] passes
        // after a won stage in room 7, [0, 7] after one not won.
        UISystem.Event_UIHide += static panel =>
            StorySystem.Trigger(line => line.TriggerTime == OnHidden && line.TriggerUI == panel.Name, line => panel.Name != "BattleSettlementUI" || IsResult(line));
        BattleManager.Event_OnRoomReady += static _ =>
        {
            if (BattleManager.Mode is BattleMode.None or BattleMode.Dungeon) return;
            // A line for the cleared room waits for that.
            StorySystem.Trigger(static line => line.TriggerTime != OnCleared && line.TriggerRoom == BattleModel.ChapterTableID);
        };
        BattleManager.Event_OnKillAllMonster += static _ =>
            StorySystem.Trigger(static line => line.TriggerTime == OnCleared && line.TriggerRoom == BattleModel.ChapterTableID);
    }

    // Won or lost, and in which room.
    private static bool IsResult(StoryTableData line) =>
        line.TriggerParam is [var won, var room, ..] && (won == 1) == BattleManager.IsSubStageComplete && room == BattleModel.ChapterTableID;
}
