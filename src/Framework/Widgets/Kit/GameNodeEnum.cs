namespace Kit.UI;

/// <summary>The layer that a template is placed on.</summary>
public enum GameNodeEnum
{
    Empty = 0,
    Root = 1,
    Joy = 2,
    InGame = 3,
    InGame2 = 4,
    Front = 5,
    FrontEvent = 6,
    Front2 = 7,
    FrontMask = 8,
}
