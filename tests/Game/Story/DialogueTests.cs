/*
 * Shows a story line in StoryUI and clicks its button, once while the text is still appearing and
 * once when it is complete.
 */
using GameFramework;
using Zelk.Controls;
using Zelk.Objects;
using Zelk.Texts;

namespace Zelk.Game.Tests.Story;

/// <summary>What people say on the road, as the game shows it.</summary>
public sealed class DialogueTests : UITest
{
    private const int FirstWords = 2;

    public DialogueTests()
    {
        GameSceneLoader.InitializeServices();
        UISystem.Initialize(static name => AssetSystem.Load<SceneObject>(name));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tap_completes_a_line_and_leads_on_from_a_complete_one(bool isComplete)
    {
        StorySystem.Trigger(static line => line.GroupID == FirstWords);
        var first = StorySystem.CurrentStoryTableData;
        var dialogue = UISystem.Show<StoryUI>()!;
        var label = dialogue.SceneObject.FindInTree("dialogStoryText")!.GetComponent<Label>()!;
        // Ten frames start the text but leave it unfinished; the complete case then runs on until
        // the last character shows.
        Engine.StepFrames(10);
        while (isComplete && label.VisibleCharacters < label.CharacterCount)
            Engine.StepFrames(1);

        dialogue.SceneObject.FindInTree("skipSingleButton")!.GetComponent<Button>()!.Click();

        // A complete line gives way to the next, whose text is only beginning. An unfinished one
        // stays and shows all its characters.
        Assert.Equal(isComplete, StorySystem.CurrentStoryTableData != first);
        Assert.Equal(isComplete, label.VisibleCharacters < label.CharacterCount);
    }
}
