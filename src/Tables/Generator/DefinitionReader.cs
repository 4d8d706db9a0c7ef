/*
 * Parses a definition file line by line, telling tables from columns by indentation. A column
 * joins the table read last, so the order of lines carries the structure. A line that fits neither
 * pattern becomes a build error, and reading goes on with the next.
 */
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;

namespace Zelk.Tables.Generator;

/// <summary>Reads definition files: a table's name at the start of a line, its columns indented below it.</summary>
internal static class DefinitionReader
{
    /// <summary>
    /// Ends both patterns; without a // part the summary is empty.
    /// </summary>
    private const string Comment = @"(?:\s*//\s*(?<summary>.*))?$";

    private static readonly Regex TableLine = new(@"^(?<name>\w+)" + Comment);
    /// <summary>
    /// Allows exactly one space between the parts: " int[] Prices -&gt; Props.Id" gives type int[],
    /// name Prices and target Props.Id.
    /// </summary>
    private static readonly Regex ColumnLine = new(@"^\s+(?<type>[\w\[\]?]+) (?<name>\w+)(?: -> (?<target>[\w.]+))?" + Comment);

    private static readonly DiagnosticDescriptor Unreadable = new(
        "TABLE1", "Unreadable table definition", "This line is neither a table nor a column: {0}", "Tables", DiagnosticSeverity.Error, true);

    public static IEnumerable<TableDefinition> Read(AdditionalText file, SourceProductionContext context)
    {
        var text = file.GetText(context.CancellationToken);
        var tables = new List<TableDefinition>();
        if (text == null)
            return tables;

        foreach (var line in text.Lines)
        {
            // Only the end is trimmed, because the indentation marks a column. Comment lines must
            // start at the margin to be skipped.
            var content = line.ToString().TrimEnd();
            if (content.Length == 0 || content.StartsWith("//"))
                continue;

            // A column before the first table has nowhere to go and is reported too.
            if (TableLine.Match(content) is { Success: true } table)
                tables.Add(new TableDefinition(table.Groups["name"].Value, table.Groups["summary"].Value));
            else if (tables.Count > 0 && ColumnLine.Match(content) is { Success: true } column)
                tables[tables.Count - 1].Columns.Add(new ColumnDefinition(
                    column.Groups["type"].Value,
                    column.Groups["name"].Value,
                    column.Groups["target"] is { Success: true } target ? target.Value : null,
                    column.Groups["summary"].Value));
            else
                context.ReportDiagnostic(Diagnostic.Create(
                    Unreadable, Location.Create(file.Path, line.Span, text.Lines.GetLinePositionSpan(line.Span)), content.Trim()));
        }
        return tables;
    }
}
