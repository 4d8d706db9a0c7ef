using Zelk.Texts;

namespace GameFramework;

/// <summary>A label that is read from top to bottom, its columns from left to right and every letter upright.</summary>
public sealed class VerticalText : Label
{
    public VerticalText() => IsColumn = true;
}
