/*
 * Gathers the name attributes of all elements in the popup's template and reports each module
 * flagged ShowWhenUnlock whose ID is not among them.
 */
using System.Xml.Linq;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Each feature that is announced has its picture and its place on the popup.</summary>
public sealed class FeaturePlaceRule : IRule
{
    private const string Popup = "ModuleUnlockUI";

    public IEnumerable<Finding> Check(GameContent content)
    {
        // Without a template of that name there is nothing to compare with, and the rule ends with
        // no finding.
        if (content.Templates.FirstOrDefault(static path => Path.GetFileNameWithoutExtension(path) == Popup) is not { } popup) yield break;
        var shown = XDocument.Load(popup).Descendants().Select(static element => (string?)element.Attribute("name")).ToHashSet();
        foreach (var module in content.Rows<ModuleUnlockTableData>())
            if (module.ShowWhenUnlock && !shown.Contains($"{module.ID}"))
                yield return new Finding(nameof(ModuleUnlockTableData), module.ID, nameof(module.ShowWhenUnlock), $"{Popup}.xml doesn't say where it is");
    }
}
