/*
 * Checks that a draw still ends with its prize when the screens are refreshed all the while. Draw
 * does this twice in each of two boxes, after the guest has been given the means to pay.
 */
using GameFramework;
using Zelk.Objects;

namespace Zelk.Game.Tests.Draws;

public sealed class DrawReturnTests : PlayTest
{
    [Fact]
    public void A_draw_shows_its_prize_also_to_who_comes_back_in_the_middle_of_it()
    {
        PlayAsGuest();
        Earn("item gain 4 8000");
        Earn("item gain 2 10000");
        Draw<RunesBoxUI>();
        Draw<MagicRingBoxUI>();
    }

    private void Draw<T>() where T : BaseUI
    {
        UISystem.Show<T>();
        for (var i = 0; i < 2; i++)
        {
            Press<T>("roundOnceButton");
            Until("the prize", static () =>
            {
                // As each return does.
                UISystem.Refresh();
                return UISystem.IsOpen<GetItemTipsUI>();
            });
            // Hidden before the next draw, or its wait would end at once on the old prize.
            UISystem.Hide<GetItemTipsUI>();
            Pass(1);
        }
        UISystem.Hide<T>();
    }
}
