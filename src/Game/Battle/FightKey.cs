namespace GameFramework;

/// <summary>What Escape does in a fight, whatever its mode: it closes the window in front, down to the pause menu, and opens that over a fight that goes on.</summary>
internal static class FightKey
{
    /// <typeparam name="TMenu">The mode's pause menu.</typeparam>
    /// <param name="canPause">There is a fight that goes on.</param>
    /// <returns>False leaves it to the question whether to quit.</returns>
    public static bool Press<TMenu>(bool canPause) where TMenu : BaseUI
    {
        // A question, a lost line, or an answer that is awaited, as by who has left the fight.
        if (UISystem.Front is not { } front || UISystem.IsNews(front)) return false;
        if (!UISystem.IsOpen<TMenu>())
        {
            if (canPause) UISystem.Show<TMenu>();
            return canPause;
        }
        // A choice that came in the same step as the menu has to be made.
        if (front is not TMenu && front.HoldsPause) return false;
        // The bubble that explains a skill goes first.
        if (!SmallTips.Close()) UISystem.Hide(front);
        return true;
    }
}
