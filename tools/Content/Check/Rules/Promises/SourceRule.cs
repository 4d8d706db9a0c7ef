/*
 * Collects the sources of items once for the content, then asks of each Props_Props row that
 * something gives the item and that each module named in its ItemGet does so.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Every item can be had, and where its tip says so.</summary>
public sealed class SourceRule : IRule
{
    public IEnumerable<Finding> Check(GameContent content)
    {
        var sources = new ItemSources(content);
        foreach (var item in content.Rows<Props_Props>())
        {
            // Both checks run for each item, so one row can bring several findings.
            if (!sources.IsGiven(item.ID))
                yield return new Finding(nameof(Props_Props), item.ID, nameof(item.ItemGet), "nothing gives this item");
            foreach (var module in item.ItemGet.Where(module => !sources.Gives((ModuleName)module, item.ID)))
                yield return new Finding(nameof(Props_Props), item.ID, nameof(item.ItemGet), $"{(ModuleName)module} doesn't give it");
        }
    }
}
