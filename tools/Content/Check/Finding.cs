namespace Zelk.Content.Checks;

/// <summary>Something that must be mended: where, and what is wrong there.</summary>
/// <param name="Row">The row's id, 0 for the table itself.</param>
/// <param name="Folder">For a picture, sound, model or map that is still to come, the content folder it belongs in.</param>
public sealed record Finding(string Table, int Row, string Column, string Problem, string? Folder = null)
{
    public override string ToString() => Row == 0 ? $"{Table}: {Problem}" : $"{Table} {Row} {Column}: {Problem}";
}
