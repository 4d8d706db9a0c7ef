/*
 * Everything is filled once at the start from the game's own tables, so the samples change with
 * the data. Add clones a template into one of the three containers, and FindItem picks the first
 * item of a type for the icons that are already on the page. The skill cards report their clicks
 * to Choose, which keeps one of them selected.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Templates;
using ItemType = Zelk.Tables.ItemType;

namespace GameFramework;

/// <summary>The gallery's page of items and skills. Tapping an icon opens its tip.</summary>
public sealed class GalleryItems : BindableBehaviour
{
    private RectTransform icons = null!;
    private RectTransform rewards = null!;
    private RectTransform cards = null!;
    private PropsRunesItem rune = null!;
    private PropsEquipItem equip = null!;
    private PropsStoneItem gem = null!;
    private Image avatarImage = null!;
    private SkillBasicItem skill = null!;
    private SkillNameDescItem skillRow = null!;

    protected override void OnStarted()
    {
        // One of each kind, of growing quality.
        var kinds = TableDataSystem.GetAllProps_Props().GroupBy(static row => (row.ItemType, row.BagTabType))
            .Select(static (group, i) => group.OrderBy(row => Math.Abs(row.Quality - (i % 7 + 1))).First()).Take(10);
        // The wanted quality runs from 1 to 7 and then starts again at 1; each group gives the
        // item nearest to it. The amounts are powers of 7, from 1 and 7 up to 40,353,607 for the
        // tenth item, so short and long numbers both appear.
        foreach (var (row, i) in kinds.Select(static (row, i) => (row, i)))
            Add<PropsCountItem>("ItemIcon", icons).Data = PropsCountData.GetOne(row.ID, (long)Math.Pow(7, i));
        // One icon for each status, told apart by amounts of 100, 200 and so on.
        foreach (var (status, i) in Enum.GetValues<ReceiveAwardStatus>().Select(static (status, i) => (status, i)))
        {
            var reward = Add<PropsRewardItem>("RewardIcon", rewards);
            reward.IsIgnoreLock = false;
            var data = PropsRewardData.GetOne(1, 100 * (i + 1));
            // Set before the data is handed to the icon, which then gets the status with it.
            data.status = status;
            reward.Data = data;
        }
        rune.Data = PropsCountData.GetOne(FindItem(ItemType.Stuff), 3);
        equip.Data = PropsEquipData.GetOne(FindItem(ItemType.Equip), 12);
        gem.Data = PropsStoneData.GetOne(FindItem(ItemType.Gem), 5);
        avatarImage.Sprite = SpriteAtlasSystem.GetProps(FindItem(ItemType.Head));
        var skills = TableDataSystem.GetAllSkillTableData();
        // The page uses the skills 0 to 4, so the table needs at least five rows.
        skill.SkillID = skills[0].ID;
        skillRow.SkillID = skills[1].ID;
        for (var i = 2; i < 5; i++)
        {
            var card = Add<SkillLevelUpItem>("SkillCard", cards);
            card.SkillID = skills[i].ID;
            card.Event_OnClick += Choose;
            // Of the cards for skills 2, 3 and 4 the middle one starts selected.
            card.Selected = i == 3;
        }
    }

    private static T Add<T>(string template, Transform parent) where T : Component => AssetSystem.Load<T>(template)!.Clone(parent);

    /// <summary>
    /// Throws when the table has no item of the type.
    /// </summary>
    private static int FindItem(ItemType type) => TableDataSystem.GetAllProps_Props().First(row => row.ItemType == type).ID;

    private void Choose(SkillLevelUpItem chosen)
    {
        // Goes through every child of the container, so only skill cards may be put there.
        foreach (var card in cards.Children)
            card.GetComponent<SkillLevelUpItem>()!.Selected = card == chosen.Transform;
    }
}
