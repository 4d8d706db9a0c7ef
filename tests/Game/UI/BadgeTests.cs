using GameFramework;

namespace Zelk.Game.Tests.UI;

public sealed class BadgeTests : UITest
{
    // "+" lights a leaf, "-" puts it out; what is then lit, with its number.
    [Theory]
    [InlineData("+Mail", "HomeBtn:1 HomeBtn.MailBtn:1")]
    [InlineData("+Mail +Mail", "HomeBtn:1 HomeBtn.MailBtn:1")]
    [InlineData("+Mail +Day", "HomeBtn:2 HomeBtn.MailBtn:1 HomeBtn.TaskBtn:1 HomeBtn.TaskBtn.Day:1")]
    [InlineData("+Mail +Day +Score -Mail", "HomeBtn:2 HomeBtn.TaskBtn:2 HomeBtn.TaskBtn.Day:1 HomeBtn.TaskBtn.Score:1")]
    [InlineData("+Day -Day -Day", "")]
    public void Every_button_above_a_badge_counts_it_once(string steps, string expected)
    {
        var keys = new Dictionary<string, string> { ["Mail"] = "HomeBtn.MailBtn", ["Day"] = "HomeBtn.TaskBtn.Day", ["Score"] = "HomeBtn.TaskBtn.Score" };
        var dots = new Dictionary<string, Texts.Label>();
        foreach (var key in (string[])["HomeBtn", "HomeBtn.MailBtn", "HomeBtn.TaskBtn", "HomeBtn.TaskBtn.Day", "HomeBtn.TaskBtn.Score"])
        {
            var dot = Rect("RedDot", Rect(key).Transform);
            dots[key] = Widget<Texts.Label>("TxtCount", dot.Transform);
            RedDotManager.Register(key, dot.Parent, false);
        }
        foreach (var step in steps.Split(' '))
            RedDotManager.SetValid(keys[step[1..]], step[0] == '+', false);
        Assert.Equal(expected, string.Join(' ', dots.Where(dot => dot.Value.SceneObject.Parent!.IsActive).Select(dot => $"{dot.Key}:{dot.Value.Text}")));
    }
}
