/*
 * Plays a dialogue line by line. ShowCurrent reads the line from StorySystem, ShowStory places the
 * speaker and the text, and Type reveals the letters. ShowNextStory then moves StorySystem on and
 * shows the next line or closes the panel; a tap, the end of the typing with auto play on, or
 * turning auto play on can lead there. While the panel is shown, it holds the pause and hides the
 * guide's current step.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>A dialogue: who speaks, and what is said, letter by letter.</summary>
public sealed class StoryUI : BaseUI
{
    /// <summary>
    /// Letters per second: a line of 40 letters takes 40 / 20 = 2 seconds.
    /// </summary>
    private const float TextAnimationSpeed = 20;
    private const float SkipMinTime = 1;
    /// <summary>
    /// An ID in the story table for whichever hero the player uses; ShowStory swaps it for the real
    /// one, or keeps it if no hero is in use.
    /// </summary>
    private const int HeroInUse = 1000;

    private static readonly Vector2 normalLeftPos = new(-150, -40);
    private static readonly Vector2 normalRightPos = new(150, -40);

    private Image npcLeftImage = null!;
    private Image npcRightImage = null!;
    private RectTransform namePlate = null!;
    private Label npcNameText = null!;
    private Label dialogStoryText = null!;
    private ToggleButton autoToggleButton = null!;
    private Button skipSingleButton = null!;
    private Button skipAllButton = null!;
    private Tween? textAnimation;
    private float preSkipTime;

    public override void OnCreate()
    {
        skipSingleButton.OnClick.AddListener(SkipSingle);
        skipAllButton.OnClick.AddListener(SkipAll);
        autoToggleButton.onValueChanged.AddListener(isOn =>
        {
            // Once a line has ended, no sequence is left to move on, so the toggle does it.
            if (isOn && textAnimation is not { IsActive: true }) ShowNextStory();
        });
    }

    public override void OnShow()
    {
        HoldPause();
        UISystem.Get<GuideUI>()?.HideCurrentStep();
        ShowCurrent();
    }

    public override void OnHide()
    {
        // Left running, the sequence would reach its end and, with auto play on, call
        // ShowNextStory for a hidden panel.
        textAnimation?.Kill();
        UISystem.Get<GuideUI>()?.ShowCurrentStep();
        ReleasePause();
    }

    /// <param name="npcID">Who speaks.</param>
    /// <param name="isNPCLeftOrRight">On the left.</param>
    /// <param name="storyTextID">What is said.</param>
    public void ShowStory(int npcID, bool isNPCLeftOrRight, int storyTextID)
    {
        npcLeftImage.SceneObject.SetActive(isNPCLeftOrRight);
        npcRightImage.SceneObject.SetActive(!isNPCLeftOrRight);
        if (npcID == HeroInUse) npcID = HeroModel.CurUseHeroGameData?.ID ?? npcID;
        var speaker = isNPCLeftOrRight ? npcLeftImage : npcRightImage;
        speaker.Sprite = SpriteAtlasSystem.GetCharacterIllustration(npcID);
        speaker.SetNativeSize();
        var place = isNPCLeftOrRight ? normalLeftPos : normalRightPos;
        ((RectTransform)speaker.Transform).AnchoredPosition = place;
        namePlate.AnchoredPosition = place with { Y = 0 };
        npcNameText.Text = TableDataSystem.GetSingleUnitTableData(npcID) is { } unit ? TextSystem.GetText(unit.Name) : "";
        dialogStoryText.Text = TextSystem.GetText(storyTextID);
        Type();
    }

    public void ShowNextStory()
    {
        if (StorySystem.Next()) ShowCurrent();
        else Close();
    }

    private void ShowCurrent()
    {
        if (StorySystem.CurrentStoryTableData is { } line) ShowStory(line.NPC, line.NPCPos, line.StoryText);
    }

    private void Type()
    {
        // The previous sequence writes to the same label, so it must stop before the count starts
        // from 0.
        textAnimation?.Kill();
        var count = dialogStoryText.CharacterCount;
        dialogStoryText.VisibleCharacters = 0;
        textAnimation = Tweening.Sequence()
            .Append(Tweening.Value(0f, count, count / TextAnimationSpeed, shown => dialogStoryText.VisibleCharacters = (int)shown).Ease(Ease.Linear))
            .Wait(1)
            .Unscaled()
            .OnEnd(() =>
            {
                if (autoToggleButton.IsOn) ShowNextStory();
            });
    }

    // Two taps in a row don't pass over a line that nobody has read.
    private void SkipSingle()
    {
        // Only a tap that counts sets preSkipTime. With taps at 10.0, 10.6 and 11.0 seconds, the
        // second is dropped and the third goes through.
        if (preSkipTime > 0 && Clock.UnscaledTime - preSkipTime < SkipMinTime) return;
        preSkipTime = Clock.UnscaledTime;
        // During the closing wait the sequence is still active but every letter is out, so the tap
        // goes on to the next line.
        if (textAnimation is { IsActive: true } running && dialogStoryText.VisibleCharacters < dialogStoryText.CharacterCount) running.Complete();
        else ShowNextStory();
    }

    private void SkipAll()
    {
        textAnimation?.Kill();
        StorySystem.Skip();
        Close();
    }
}
