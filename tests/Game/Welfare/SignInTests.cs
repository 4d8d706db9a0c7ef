using GameFramework;
using Zelk.Objects;
using Zelk.Tables;

namespace Zelk.Game.Tests.Welfare;

public sealed class SignInTests : PlayTest
{
    [Fact]
    public void The_first_day_shines_once_it_can_be_taken()
    {
        PlayAsGuest();
        Assert.False(IsShining());
        Earn("item gain 4 1000");
        Until("the calendar", static () => ModuleUnlockSystem.IsModuleUnlocked(ModuleName.DailySign));
        Assert.True(IsShining());

        static bool IsShining()
        {
            UISystem.Show<WelfareUI>()!.ToToggleType(WelfareUI.OperateType.eDaliySign);
            var shines = All<SignAwardCell>.Running.Any(static day => day.SceneObject.FindInTree("statusCanReceiveObj")!.IsActive);
            UISystem.Hide<WelfareUI>();
            return shines;
        }
    }
}
