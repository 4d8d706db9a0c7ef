using Zelk.Graphics;

namespace GameFramework;

/// <summary>Where a figure looks, clockwise from the top of the screen.</summary>
public enum DirectionIndex
{
    None = -1,
    Top = 0,
    TopRight = 1,
    Right = 2,
    RightDown = 3,
    Down = 4,
    LeftDown = 5,
    Left = 6,
    LeftTop = 7,
}

public enum MowMonsterAnimationName
{
    none = 0,
    move = 1,
    die = 2,
}

/// <summary>A picture of a sheet, in pixels from the top left.</summary>
public sealed record FrameData(int x, int y, int w, int h, int ofx, int ofy);

/// <summary>A movement of a soldier in one direction, picture by picture.</summary>
public sealed record AnimationClipData(string name, FrameData[] frames, int frameRate, float len)
{
    public string clipName { get; init; } = "";

    public int direction { get; init; }

    public bool isFlipX { get; init; }

    public bool isLoop { get; init; }

    public Sprite[] sprites { get; init; } = [];
}
