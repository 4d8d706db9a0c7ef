namespace Zelk.Platform;

/// <summary>Why the game can't keep its files.</summary>
public enum DataFolderFault
{
    Other,
    Full,

    /// <summary>The folder can only be read, or belongs to somebody else.</summary>
    Closed,
}
