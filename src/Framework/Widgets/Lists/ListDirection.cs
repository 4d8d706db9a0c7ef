namespace GameFramework;

/// <summary>Where later rows of a list lie.</summary>
public enum ListDirection
{
    LeftToRight = 0,
    RightToLeft = 1,
    BottomToTop = 2,
    TopToBottom = 3,
}
