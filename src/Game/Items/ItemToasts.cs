using Com.Zelk.Protocol;
using Zelk.Tweens;
using ItemType = Zelk.Tables.ItemType;

namespace GameFramework;

/// <summary>Tells the player what they got, and what they lack.</summary>
public static class ItemToasts
{
    private const float OpeningDelay = 0.5f;
    private const int FromText = 1903014;
    private const int AndText = 1903015;
    private const int InBagText = 1903016;

    private static readonly (ItemType[] Types, string Badge)[] Badges =
    [
        ([ItemType.Box, ItemType.SelectBox], RedDotDefine.Bag),
        ([ItemType.Equip], RedDotDefine.Equip),
        ([ItemType.Head], RedDotDefine.AvatarIcon),
        ([ItemType.HeadFrame], RedDotDefine.AvatarFrame),
    ];

    extension(TipsUIManager)
    {
        public static void ShowPropsNotEnoughTips(int itemID)
        {
            SoundSystem.PlayOneShot("UI_Error");
            var missing = TextSystem.Format(1000200, PropsBasicData.GetOne(itemID)?.Name);
            TipsUIManager.Show(SourcesOf(itemID) is { Length: > 0 } sources ? $"{missing}\n<size=80%>{TextSystem.Format(FromText, sources)}</size>" : missing);
        }

        /// <summary>Lists items in the reward popup, one list after the other.</summary>
        public static void ShowItemTips(IReadOnlyList<GetPropsTipsData> items, bool autoClose)
        {
            if (items.Count > 0) UISystem.Show<GetItemTipsUI>()?.UpdateUI(items, autoClose);
        }

        /// <summary>Welcomes a hero in the reward popup, after what was gained before.</summary>
        public static void ShowHeroTips(HeroGameData hero) => UISystem.Show<GetItemTipsUI>()?.Welcome(hero);

        /// <summary>Takes what the server says the player just got: shows it, lights its badges and opens the boxes that open by themselves.</summary>
        public static void SetTipsItemDatas(IEnumerable<ItemProtocol> items)
        {
            // What is drawn among the heroes is a moment of its own, each.
            var gained = Collect(items, merges: !UISystem.IsOpen("HeroBoxUI"));
            TipsUIManager.ShowItemTips(gained, true);
            LightBadges(gained);
            Tweening.After(OpeningDelay, () => OpenBoxes(gained)).Unscaled();
        }
    }

    // The nearest first, and only what the player can go to by now.
    private static string SourcesOf(int itemID) => BagModel.GetPropsByType(ItemType.Box)
        .Where(box => TableDataSystem.GetSingleDrop_NewDrop(TableDataSystem.GetSingleProps_Props(box.id)?.DropID ?? 0)?.Item?.Contains(itemID) == true)
        .Select(static box => TextSystem.Format(InBagText, box.Name))
        .Concat((TableDataSystem.GetSingleProps_Props(itemID)?.ItemGet ?? [])
            .Where(static place => ModuleUnlockSystem.IsModuleUnlocked((ModuleName)place))
            .Select(static place => TextSystem.GetText(TableDataSystem.GetSingleModuleUnlockTableData(place)?.NameTextID ?? 0)))
        .Aggregate("", static (all, next) => all == "" ? next : TextSystem.Format(AndText, all, next));

    private static List<GetPropsTipsData> Collect(IEnumerable<ItemProtocol> items, bool merges)
    {
        // Pieces are known by their own number, everything else by its kind: the two may be the same number.
        var known = new Dictionary<(bool IsPiece, long ID), GetPropsTipsData>();
        var gained = new List<GetPropsTipsData>();
        foreach (var item in items)
        {
            var key = item.InstanceId != 0 ? (true, item.InstanceId) : (false, item.ItemId);
            if (merges && known.TryGetValue(key, out var first)) first.count += item.ItemCount;
            else if (PropsBasicData.GetOne(item.ItemId) == null) Debug.LogError($"ID:{item.ItemId}配置不存在");
            else gained.Add(known[key] = new GetPropsTipsData(item.ItemId, item.ItemCount));
        }
        return gained;
    }

    private static void LightBadges(List<GetPropsTipsData> gained)
    {
        foreach (var (types, badge) in Badges)
        {
            if (!gained.Exists(item => types.Contains(item.PropType))) continue;
            RedDotManager.SetValid(badge, true, false);
            RedDotManager.SaveRedDotValid(badge, true);
        }
    }

    private static void OpenBoxes(List<GetPropsTipsData> gained)
    {
        var boxes = TableDataSystem.GetConstantRow(Constant.BoxesOpenedAtOnce)?.IntArray ?? [];
        foreach (var item in gained)
            if (boxes.Contains(item.id))
                NetworkSystem.Send(new OpenItemBoxReq { ItemId = item.id, Count = (int)Math.Clamp(item.count, 0, int.MaxValue) });
    }
}
