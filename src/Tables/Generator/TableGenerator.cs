/*
 * Runs inside the compiler: DefinitionReader parses the .tables files, then TableWriter supplies
 * one source per table and a catalogue that spans them all. The load order affects only the
 * catalogue.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;

namespace Zelk.Tables.Generator;

/// <summary>Turns the definition files into one row class and its lookups per table, and a catalogue of all tables.</summary>
[Generator]
public sealed class TableGenerator : IIncrementalGenerator
{
    private const string LoadOrderFile = "load-order.txt";

    /// <summary>
    /// Collect hands over all files together, which the catalogue needs.
    /// </summary>
    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(context.AdditionalTextsProvider.Collect(), Generate);

    private static void Generate(SourceProductionContext context, ImmutableArray<AdditionalText> files)
    {
        var tables = files
            .Where(file => file.Path.EndsWith(".tables"))
            .SelectMany(file => DefinitionReader.Read(file, context))
            .ToList();
        // Source names must be unique, so a table may be defined only once across all files.
        foreach (var table in tables)
            context.AddSource(table.Name + ".g.cs", TableWriter.RowAndLookups(table));

        var order = LoadOrder(files);
        // Unlisted tables come last, in the order read, because OrderBy is stable.
        var sorted = tables.OrderBy(table => order.TryGetValue(table.Name, out var place) ? place : int.MaxValue);
        context.AddSource("TableCatalogue.g.cs", TableWriter.Catalogue(sorted));
    }

    /// <summary>
    /// A name's position is its place, counted from 0 across spaces and lines. A name listed twice
    /// makes ToDictionary throw.
    /// </summary>
    private static Dictionary<string, int> LoadOrder(ImmutableArray<AdditionalText> files)
    {
        var text = files.FirstOrDefault(file => Path.GetFileName(file.Path) == LoadOrderFile)?.GetText()?.ToString() ?? "";
        return text
            .Split([' ', '\r', '\n'], System.StringSplitOptions.RemoveEmptyEntries)
            .Select((name, place) => (name, place))
            .ToDictionary(entry => entry.name, entry => entry.place);
    }
}
