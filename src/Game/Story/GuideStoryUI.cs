/*
 * Fades the current story line in over two seconds and holds it for one more, on unscaled time,
 * before the close button works. The tip label's Enabled flag is that gate: ShowStory clears it,
 * the end of the sequence sets it, and GoOn reads it.
 */
using Zelk.Controls;
using Zelk.Texts;
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Tells what nobody speaks, over the whole screen.</summary>
public sealed class GuideStoryUI : BaseUI
{
    private Label closeTipLabel = null!;
    private Label fullScreenStoryText = null!;
    private Button closeButton = null!;
    private Tween? textAnimation;

    public override void OnCreate() => closeButton.OnClick.AddListener(GoOn);

    public override void OnShow()
    {
        HoldPause();
        if (StorySystem.CurrentStoryTableData is { } line) ShowStory(line.StoryText);
    }

    public override void OnHide()
    {
        textAnimation?.Kill();
        ReleasePause();
    }

    public void ShowStory(int storyTextID)
    {
        closeTipLabel.Enabled = false;
        fullScreenStoryText.Text = TextSystem.GetText(storyTextID);
        SetAlpha(0);
        textAnimation?.Kill();
        textAnimation = Tweening.Sequence().Append(Tweening.Value(0f, 1f, 2, SetAlpha).Ease(Ease.Linear)).Wait(1).Unscaled().OnEnd(() => closeTipLabel.Enabled = true);
    }

    private void SetAlpha(float alpha) => fullScreenStoryText.Color = fullScreenStoryText.Color with { A = alpha };

    private void GoOn()
    {
        if (!closeTipLabel.Enabled) return;
        // Story and guide both advance before the panel closes, and the guide is checked only once
        // it has been told to close.
        StorySystem.Next();
        GuideSystem.NextStep();
        Close();
        GuideSystem.Check();
    }
}
