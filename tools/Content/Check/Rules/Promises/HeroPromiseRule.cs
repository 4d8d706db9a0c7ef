/*
 * Searches the English texts for promises of a hero and holds them against the item and the number
 * of pieces that really open that hero. The wording counts: "bring NAME " in item descriptions,
 * "NAME joins" at the start of gift texts.
 */
using Zelk.Tables;

namespace Zelk.Content.Checks;

/// <summary>Keepsakes that are said to bring a hero do so, and an offer of a hero holds enough of them.</summary>
public sealed class HeroPromiseRule : IRule
{
    private const string Language = "EN";

    public IEnumerable<Finding> Check(GameContent content)
    {
        foreach (var hero in content.Rows<Hero_Hero>())
        {
            var name = Text(content, hero.NameTextID);
            // 0 stands for a hero that no pieces open; any gift that promises such a hero is
            // reported.
            var opensWith = hero.UnlockType == HeroUnlockType.eHeroPiece ? hero.ItemCost : 0;
            // The blank after the name keeps a hero from matching a longer name that begins alike.
            foreach (var item in content.Rows<Props_Props>())
                if (item.ID != opensWith && Text(content, item.DesTextID).Contains($"bring {name} "))
                    yield return new Finding(nameof(Props_Props), item.ID, nameof(item.DesTextID), $"{name} doesn't open with it");
            // Pieces count over all days together: 20 and 30 fall short of a cost of 60.
            foreach (var offer in content.Rows<First_Gift>().Where(offer => Text(content, offer.RewardTextID).StartsWith($"{name} joins")))
                if (opensWith == 0 || offer.Rewards.SelectMany(static day => day).Where(reward => reward.id == opensWith).Sum(static reward => reward.count) < hero.UnlockCost)
                    yield return new Finding(nameof(First_Gift), offer.ID, nameof(offer.RewardTextID), $"what it holds doesn't bring {name}");
        }
    }

    private static string Text(GameContent content, int id) => content.Texts.GetValueOrDefault(id)?.GetValueOrDefault(Language) ?? "";
}
