namespace Zelk.Texts;

/// <summary>What a label reads in its text besides letters.</summary>
public enum Markup
{
    /// <summary>Everything is shown as it stands.</summary>
    None,

    /// <summary>Only <c>&lt;sprite=N&gt;</c> counts, for what other players wrote.</summary>
    EmojiOnly,

    /// <summary>Colours, sizes, bold, italic and sprites, nested as you like.</summary>
    Full,
}
