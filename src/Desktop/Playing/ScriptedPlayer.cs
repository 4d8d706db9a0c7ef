using GameFramework;
using Zelk.Controls;
using Zelk.Frames;
using Zelk.Objects;

namespace Zelk.Desktop.Playing;

/// <summary>
/// Plays the game with one finger, as a person would: it answers what screens ask, starts one battle after the other, and fights them
/// with the stick. It sees what a player sees, and changes nothing but through the screen.
/// </summary>
public sealed class ScriptedPlayer
{
    // Nobody reads a screen in less.
    private const float SecondsToRead = 0.4f;

    // What is pressed on a panel: the first that can be, beginning with another each time.
    private static readonly Dictionary<string, string[]> answers = new()
    {
        ["LoginUI"] = ["guestButton", "startGameButton"],
        ["ConfirmUI"] = ["confirmButton"],
        ["ReconnectUI"] = ["confirmButton"],
        ["StoryUI"] = ["skipAllButton"],
        ["GuideStoryUI"] = ["closeButton"],
        ["GuideUI"] = ["resumeBattleButton"],
        ["HomeUI"] = ["enterStageButton"],
        ["StageDetailUI"] = ["enterStageButton"],
        ["BattleChooseSkillUI"] = ["skill1", "skill2", "skill3"],
        ["EventAngelUI"] = ["skillButton", "confirmButton"],
        ["EventDemonUI"] = ["refuseButton"],
        ["BattleRollUI"] = ["freeRollButton", "closeButton", "giveUpButton"],
        ["BattleRebornUI"] = ["watchADButton", "consumeCoinButton", "consumeDiamondButton"],
        ["DungeonReliveUI"] = ["reliveButton"],
        ["ConfirmAdUI"] = ["okBtn"],
        ["FirstRechargeUI"] = ["closeButton"],
        ["BattleSettlementUI"] = ["continueButton"],
        ["PlayerLevelUpUI"] = ["closeButton"],
        ["VipLevelUpUI"] = ["okButton"],
        ["ModuleUnlockUI"] = ["closeButton"],
        ["UnlockSkillUI"] = ["mask"],
        ["DifficultyUnlockUI"] = ["closeButton"],
        ["GetItemTipsUI"] = ["closeButton"],
        // A lesson leads into a survival run; the player has come for the stages.
        ["MowGameView"] = ["pauseBtn"],
        ["MowPauseView"] = ["exitBtn"],
        ["MowSkillExpUpgradeView"] = ["card1", "card2", "card3"],
        ["MowRebornUI"] = ["giveUpButton"],
        ["MowGameOverView"] = ["OKBtn"],
        ["MowMainView"] = ["backBtn"],
    };

    private readonly Finger finger = new();
    private readonly Fighter fighter;
    private float readingSince;
    private int turn;

    public ScriptedPlayer(Habits? habits = null) => fighter = new(finger, habits ?? Habits.Diligent);

    /// <summary>Tells what the player does next. Called once a frame, before the game's step.</summary>
    public void Play()
    {
        if (finger.IsBusy)
        {
            finger.GoOn();
        }
        else if (FindAnswer() is { } button)
        {
            finger.Lift();
            if (Clock.UnscaledTime - readingSince < SecondsToRead) return;
            readingSince = Clock.UnscaledTime;
            turn++;
            finger.Tap(button);
        }
        else
        {
            readingSince = Clock.UnscaledTime;
            fighter.Fight();
        }
    }

    /// <summary>Where the player stands, for whoever looks for a fault.</summary>
    public static string Describe()
    {
        var (hero, rooms) = (BattleManager.HeroEntity, BattleManager.RoomGenerate);
        return $"""
            {MainStageModel.CurrentStageID}-{MainStageModel.CurrentSubStageID}, room {rooms.ChapterIndex} {rooms.CurrentRoom?.RoomAssetName}, door open: {rooms.IsDoorOpen()}, paused: {GameLogic.Paused}
            hero at {hero?.Position}, {hero?.entityData.CurrentHP} HP, {hero?.logicState}
            {string.Join("; ", EntityManager.MonsterList.Select(static unit => $"{unit.unitID} at {unit.Position}, {unit.entityData.CurrentHP} HP, {unit.logicState} {unit.logicStackState}"))}
            open: {string.Join(", ", All<BaseUI>.Running.Select(static panel => panel.Name))}
            """;
    }

    private RectTransform? FindAnswer()
    {
        RectTransform? answer = null;
        var front = int.MinValue;
        foreach (var panel in All<BaseUI>.Running)
            if (panel.UICanvas.SortingOrder > front && FindAnswer(panel) is { } button)
                (answer, front) = (button, panel.UICanvas.SortingOrder);
        return answer;
    }

    private RectTransform? FindAnswer(BaseUI panel)
    {
        // The tutorial shows where to tap.
        foreach (var key in All<GuideKey>.Running)
            if (panel is GuideUI && key.IsShown) return (RectTransform)key.Transform;
        if (!answers.TryGetValue(panel.Name, out var buttons)) return null;
        for (var i = 0; i < buttons.Length; i++)
            if (FindButton(panel, buttons[(turn + i) % buttons.Length]) is { } button)
                return button;
        return null;
    }

    private static RectTransform? FindButton(BaseUI panel, string name) =>
        TransformUtil.RecursiveFindChild(panel.Transform, name) is RectTransform { SceneObject.IsActiveInTree: true } place
        && place.SceneObject.GetComponentInTree<Button>() is { IsInteractable: true }
            ? place
            : null;
}
