/*
 * Checks how red dots count up the tree of buttons, and that their stored state belongs to one
 * account. Keys are paths joined by dots, and RedDotManager carries the state of a leaf up to each
 * button on its path. The first test registers a small tree, plays its steps and compares the
 * badges that are lit with their numbers; the second switches accounts through LocalSaveSystem.
 */
using GameFramework;

namespace Zelk.Framework.Tests.Badges;

public sealed class BadgeTests : UITest
{
    // "+" lights a leaf, "-" puts it out; what is then lit, with its number.
    [Theory]
    [InlineData("+Mail", "HomeBtn:1 HomeBtn.MailBtn:1")]
    [InlineData("+Mail +Mail", "HomeBtn:1 HomeBtn.MailBtn:1")]
    [InlineData("+Mail +Day", "HomeBtn:2 HomeBtn.MailBtn:1 HomeBtn.TaskBtn:1 HomeBtn.TaskBtn.Day:1")]
    [InlineData("+Mail +Day +Score -Mail", "HomeBtn:2 HomeBtn.TaskBtn:2 HomeBtn.TaskBtn.Day:1 HomeBtn.TaskBtn.Score:1")]
    [InlineData("+Day -Day -Day", "")]
    // New equipment lights a tab that also counts what lies below it.
    [InlineData("+Hero +Equip", "EquipBtn:2 EquipBtn.HeroLevelUp:1")]
    [InlineData("+Hero +Equip -Equip", "EquipBtn:1 EquipBtn.HeroLevelUp:1")]
    public void Every_button_above_a_badge_counts_it_once(string steps, string expected)
    {
        // Short names for the keys a step can switch. Buttons such as HomeBtn are missing here
        // because they only collect what lies below them.
        var keys = new Dictionary<string, string> { ["Mail"] = "HomeBtn.MailBtn", ["Day"] = "HomeBtn.TaskBtn.Day", ["Score"] = "HomeBtn.TaskBtn.Score", ["Equip"] = RedDotDefine.Equip, ["Hero"] = RedDotDefine.HeroLevelUpBtn };
        var dots = new Dictionary<string, Texts.Label>();
        // Each key gets a button with a RedDot object that holds the count, and it is the button
        // that is registered, not the dot.
        foreach (var key in (string[])["HomeBtn", "HomeBtn.MailBtn", "HomeBtn.TaskBtn", "HomeBtn.TaskBtn.Day", "HomeBtn.TaskBtn.Score", RedDotDefine.Equip, RedDotDefine.HeroLevelUpBtn])
        {
            var dot = Rect("RedDot", Rect(key).Transform);
            dots[key] = Widget<Texts.Label>("TxtCount", dot.Transform);
            RedDotManager.Register(key, dot.Parent, false);
        }
        RedDotManager.RedDotRefreshEvent += Log.Add;
        // The first character of a step is the switch and the rest its name. Repeated steps must
        // not count again: Mail lit twice stays 1, and Day put out twice doesn't fall below 0.
        foreach (var step in steps.Split(' '))
            RedDotManager.SetValid(keys[step[1..]], step[0] == '+', false);
        Assert.NotEmpty(Log);
        // The event may name only keys that a step can switch, so a listener isn't told about
        // HomeBtn although its number changes too.
        Assert.Empty(Log.Except(keys.Values));
        Assert.Equal(expected, string.Join(' ', dots.Where(dot => dot.Value.SceneObject.Parent!.IsActive).Select(dot => $"{dot.Key}:{dot.Value.Text}")));
    }

    [Fact]
    public void A_badge_that_was_not_looked_at_waits_for_its_own_account()
    {
        LocalSaveSystem.SavePlatformUID("first");
        RedDotManager.SaveRedDotValid(RedDotDefine.Equip, true);
        LocalSaveSystem.SavePlatformUID("second");
        Assert.False(RedDotManager.GetRedDotValid(RedDotDefine.Equip));

        // The copy is taken from the account that is signed in, so the first one has to be back
        // before its values can go to the new one.
        LocalSaveSystem.SavePlatformUID("first");
        LocalSaveSystem.CopyAccountValues("bound");
        LocalSaveSystem.SavePlatformUID("bound");
        Assert.True(RedDotManager.GetRedDotValid(RedDotDefine.Equip));
    }
}
