/*
 * Walks the road through the content's tables and lets Budget write the result to docs/economy.md;
 * when Write returns false, the task prints why and fails.
 */
using Zelk.Content.Checks;

namespace Zelk.Content;

/// <summary>Writes anew what play pays and what strength costs.</summary>
public sealed class EconomyTask : IContentTask
{
    public string Verb => "economy";

    public string Summary => "the budget in docs/economy.md";

    public int Order => 20;

    public bool Run(ContentFolder content)
    {
        using var game = new GameContent(content.Root);
        if (new Budget(content.Root).Write(new Road(game))) return true;
        Console.WriteLine("  docs/economy.md has no table that begins with 'Stage'");
        return false;
    }
}
