namespace Zelk.Texts;

/// <summary>Where a line may end: Latin words at blanks, Chinese anywhere but before closing and after opening punctuation.</summary>
internal static class LineBreaks
{
    private const string Closing = ",.!?:;)]}%°'\"…—·、。，．！？：；）］｝】》〉」』〕〗’”％～ー々‰℃";
    private const string Opening = "([{$¥£€（［｛【《〈「『〔〖‘“￥＄";

    /// <summary>Characters as wide as they are high, which need no blank between words.</summary>
    public static bool IsWide(int rune) =>
        rune is >= 0x2E80 and < 0xE000 or >= 0xF900 and < 0xFB00 or >= 0xFE30 and < 0xFE50 or >= 0xFF00 and <= MarkupReader.SpriteRune or >= 0x1F000;

    public static bool IsBlank(int rune) => rune is ' ' or '\t' or '\u3000';

    public static bool IsAllowed(int before, int after)
    {
        if (IsBlank(after)) return false;
        if (IsBlank(before)) return true;
        if (!IsWide(before) && !IsWide(after)) return false;
        return !IsIn(Closing, after) && !IsIn(Opening, before);
    }

    private static bool IsIn(string set, int rune) => rune <= char.MaxValue && set.Contains((char)rune);
}
