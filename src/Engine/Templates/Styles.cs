/*
 * Turns an element and the styles it names into one flat list of settings. Of keeps one Styles for
 * each set of asset files; SettingsOf has Add walk the element first, then its styles depth first.
 * The first value found for a name therefore stays, so nearer places win, and only "is" gathers
 * values from all of them.
 */
using System.Xml.Linq;
using Zelk.Assets;

namespace Zelk.Templates;

/// <summary>Named sets of values in ui/styles.xml. A style may build on others; what an element says itself wins, but components add up.</summary>
internal sealed class Styles
{
    private const string File = "ui/styles.xml";

    private static readonly System.Runtime.CompilerServices.ConditionalWeakTable<IAssetFiles, Styles> Loaded = [];

    private readonly Dictionary<string, XElement> styles = [];

    private Styles(IAssetFiles files)
    {
        // Files without styles of their own use the built-in ones; the two sets are never merged.
        var source = files.Has(File) ? files : BuiltInAssets.Files;
        if (!source.Has(File)) return;
        foreach (var style in XDocument.Parse(new AssetPlace(source, File, "styles").Text, LoadOptions.SetLineInfo).Root!.Elements())
            if (!styles.TryAdd(style.Name.LocalName, style))
                throw new TemplateException(File, LineOf(style), $"there are two styles \"{style.Name.LocalName}\"");
    }

    public static Styles Of(IAssetFiles files) => Loaded.GetValue(files, static files => new Styles(files));

    /// <summary>All settings of an element, those of its styles included, each name once.</summary>
    public List<Setting> SettingsOf(XElement element, string file)
    {
        var settings = new List<Setting>();
        Add(element, file, settings, 0);
        return settings;
    }

    private void Add(XElement element, string file, List<Setting> into, int depth)
    {
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            var known = into.FindIndex(setting => setting.Name == name);
            // With is="A, B" on the element and is="B, C" in a style, Union leaves "A, B, C". The
            // joined setting keeps the file and line of the first.
            if (name != "style" && known < 0) into.Add(Setting.Of(attribute, file));
            else if (name == "is") into[known] = into[known] with { Value = Join(into[known].Value, attribute.Value) };
        }
        foreach (var name in element.Attribute("style")?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [])
        {
            // The depth limit ends styles that name each other in a circle, which would otherwise
            // recurse until the stack overflows.
            if (!styles.TryGetValue(name, out var style) || depth > 8)
                throw new TemplateException(file, LineOf(element), $"there is no style \"{name}\"");
            Add(style, File, into, depth + 1);
        }
    }

    private static string Join(string own, string more) =>
        string.Join(", ", own.Split(',', StringSplitOptions.TrimEntries).Union(more.Split(',', StringSplitOptions.TrimEntries)));

    private static int LineOf(XElement element) => ((System.Xml.IXmlLineInfo)element).LineNumber;
}
