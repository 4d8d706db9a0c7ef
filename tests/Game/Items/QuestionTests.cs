using GameFramework;
using Zelk.Controls;
using Zelk.Objects;

namespace Zelk.Game.Tests.Items;

/// <summary>The dialog as the game has it.</summary>
public sealed class QuestionTests : UITest
{
    public QuestionTests()
    {
        AssetSystem.Initialize();
        UISystem.Initialize(static name => AssetSystem.Load<SceneObject>(name));
    }

    // "a" asks, "$" asks for a price, "!" asks over what is open; "+" and "-" answer, "x" closes all panels, "0" forgets all questions. Then
    // the answers and what is still open.
    [Theory]
    [InlineData("a b + -", "a:yes b:no", "")]
    [InlineData("a $ b + +", "a:yes $:yes", "b")]
    [InlineData("a b x", "", "a")]
    [InlineData("a b x + -", "a:yes b:no", "")]
    [InlineData("a ! b + + -", "!:yes a:yes b:no", "")]
    [InlineData("! a x + x +", "!:yes a:yes", "")]
    [InlineData("again - x +", "again:no again:yes", "again")]
    [InlineData("a b 0 c", "", "c")]
    public void Every_question_is_answered_once(string steps, string answers, string open)
    {
        foreach (var step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (step == "+") Press("confirmButton");
            else if (step == "-") Press("cancelButton");
            else if (step == "x") UISystem.HideAll();
            else if (step == "!") ConfirmUI.AskNow("", step, yes => Answer(step, yes), ConfirmUI.ButtonLayout.All, 1000202);
            else if (step == "0") ConfirmUI.Forget();
            else Ask(step);
            Engine.StepFrames(3);
        }
        Assert.Equal(answers, TakeLog());
        var text = UISystem.Get<ConfirmUI>()?.SceneObject.FindInTree("contentText")!.GetComponent<Texts.Label>()!.Text;
        Assert.Equal(open, text ?? "");
    }

    // Lessons have keys of their own.
    [Fact]
    public void News_lies_above_lessons_and_the_next_question_below_them()
    {
        PanelOrders.Register();
        var lesson = UISystem.Show<GuideStoryUI>()!.UICanvas;
        Ask("a");
        ConfirmUI.AskNow("", "!", null, ConfirmUI.ButtonLayout.OnlyConfirm, 1000202);
        var dialog = UISystem.Get<ConfirmUI>()!.UICanvas;
        Assert.True(dialog.SortingOrder > lesson.SortingOrder);
        Press("confirmButton");
        Assert.True(dialog.SortingOrder < lesson.SortingOrder);
    }

    // One without a place goes above whatever is open, also above the question about a lost line.
    [Fact]
    public void Every_panel_has_its_place()
    {
        PanelOrders.Register();
        GameFeatures.Start();
        var panels = typeof(PanelOrders).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(BaseUI)) && AssetSystem.Have(type.Name));
        Assert.DoesNotContain(panels, static panel => !UISystem.HasPlace(panel.Name));
    }

    private void Ask(string name) => ConfirmUI.Ask("", name, yes => Answer(name, yes), itemId: name == "$" ? 2 : 0);

    private void Answer(string name, bool yes)
    {
        Log.Add($"{name}:{(yes ? "yes" : "no")}");
        if (name == "again") Ask(name);
    }

    private static void Press(string button) => UISystem.Get<ConfirmUI>()!.SceneObject.FindInTree(button)!.GetComponent<Button>()!.Click();
}
