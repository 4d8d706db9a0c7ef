/*
 * Taps through the hero cards and checks the figure in the preview: whose it is, what it holds and
 * which stance it strikes in. AssertShown looks at the scene itself, not at the model, so
 * leftovers of an earlier hero or weapon are noticed.
 */
using GameFramework;
using Zelk.Animation;
using Zelk.Controls;
using Zelk.Objects;

namespace Zelk.Game.Tests.Heroes;

public sealed class HeroPreviewTests : PlayTest
{
    private const int OakBow = 1010101;
    private const int Sword = 1010201;

    [Fact]
    public void Who_taps_through_the_heroes_always_sees_the_right_one_with_their_weapon_in_its_stance()
    {
        PlayAsGuest();
        UISystem.Show<HeroUI>();
        Until("the heroes", () => Cards().Count == HeroModel.HeroGameDataList.Count);
        // Later rounds start after the weapon was taken away, so tapping a card must also bring
        // the bow back.
        for (var round = 0; round < 3; round++)
        {
            foreach (var card in Cards())
            {
                card.SceneObject.FindInTree("selectButton")!.GetComponent<Button>()!.OnClick.Invoke();
                AssertShown(card.HeroGameData!.ID, OakBow, "Arch");
            }
            HeroInUI.instance!.RefreshWeapon(Sword);
            AssertShown(HeroModel.CurOperateHeroGameData!.ID, Sword, "Sword");
            HeroInUI.instance!.RefreshWeapon(0);
            AssertShown(HeroModel.CurOperateHeroGameData!.ID, 0, "");
        }
    }

    private static List<HeroCardItem> Cards()
    {
        var cards = new List<HeroCardItem>();
        UISystem.Get<HeroUI>()!.SceneObject.GetComponentsInTree(cards);
        return cards;
    }

    private static void AssertShown(int hero, int weapon, string stance)
    {
        var figures = new List<Animator>();
        HeroInUI.instance!.SceneObject.GetComponentsInTree(figures);
        // Exactly one figure may be active; a former hero still standing there fails here.
        var figure = Assert.Single(figures);
        Assert.StartsWith($"character_{hero}", figure.SceneObject.Name);
        Assert.Equal(weapon == 0 ? new List<string>() : [$"weapon_{weapon}"], Weapons(figure.Transform).ToList());
        // The stance decides how a hero strikes.
        figure.SetTrigger("AttackPrev");
        Engine.Step(1 / 60f);
        // The state's name is the stance followed by the trigger: "Arch" gives "ArchAttackPrev",
        // and bare hands give plain "AttackPrev".
        Assert.Equal(stance + "AttackPrev", figure.CurrentState);
    }

    private static IEnumerable<string> Weapons(Transform part)
    {
        foreach (var child in part.Children)
        {
            // An inactive part hides everything below it, so its whole branch is skipped.
            if (!child.SceneObject.IsActive) continue;
            if (child.SceneObject.Name.StartsWith("weapon_")) yield return child.SceneObject.Name;
            foreach (var weapon in Weapons(child))
                yield return weapon;
        }
    }
}
