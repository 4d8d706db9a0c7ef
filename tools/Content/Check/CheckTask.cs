using Zelk.Content.Checks;

namespace Zelk.Content;

/// <summary>Lists everything in the content that names something which isn't there, or that the game couldn't use.</summary>
public sealed class CheckTask : IContentTask
{
    public string Verb => "check";

    public string Summary => "every reference between tables, texts and assets";

    public int Order => 1000;

    public bool Run(ContentFolder content)
    {
        var findings = ContentCheck.Run(content.Root);
        foreach (var fault in findings.Where(finding => finding.Folder == null))
            Console.WriteLine("  " + fault);

        foreach (var missing in findings.Where(finding => finding.Folder != null).GroupBy(finding => (finding.Folder, finding.Table)))
            Console.WriteLine($"  still missing in {missing.Key.Folder}, for {missing.Key.Table}: {string.Join(", ", missing.Select(finding => finding.Problem).Distinct())}");

        // A kind of asset is expected to be complete once its folder exists.
        return findings.All(finding => finding.Folder != null && !Directory.Exists(Path.Combine(content.Root, finding.Folder)));
    }
}
