using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using Zelk.Tables;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Desktop.Playing;

/// <summary>
/// Does between battles what a player of middling skill does: takes the gifts that it thinks of, opens chests, wears the best, and raises
/// everything evenly for as long as there is something to pay with.
/// </summary>
/// <param name="send">Sends a request and waits for its answer.</param>
/// <param name="habits">What is thought of; everything, if none are given.</param>
public sealed class Spender(Func<IMessage, NetworkGameData> send, Habits? habits = null)
{
    private const int AllPieces = 1;
    private const int Inlay = 1;
    private const int Remove = 2;
    private const int Free = 0;
    private const int Once = 1;
    private const int FreeOffer = 1;
    private const int PricedOffer = 3;

    // They serve every weapon.
    private const int WeaponRunes = 1;

    private readonly Func<IMessage, bool> ask = request => send(request).isSucceed;
    private readonly Habits habits = habits ?? Habits.Diligent;

    private (int Day, int Rounds) washed;
    private int betterSets;

    /// <summary>Diamonds that no chest gets.</summary>
    public int DiamondsToKeep { get; set; }

    /// <summary>What lies ready for the player.</summary>
    public Gifts Gifts { get; } = new(request => send(request).isSucceed, habits);

    /// <param name="day">Since the player began.</param>
    public void Spend(int day)
    {
        if (habits.Remembers("mail", day)) ask(new MailReceiveAllReq());
        Gifts.Take(day);
        Strengthen(day);
        if (habits.Remembers("shop", day) && Shop()) Strengthen(day);
    }

    /// <summary>Puts what there is to use.</summary>
    public void Strengthen(int day = 1)
    {
        OpenChests();
        Dress();
        SetGems();
        Raise();
        Wash(day);
    }

    private bool Shop() => TableDataSystem.GetAllShopPickTableData()
        .Where(static row => row.ShopType == FreeOffer || (row.ShopType == PricedOffer && IsWorthIt(row)))
        .Count(row => ask(new ShopBuyReq { BuyId = row.ID })) > 0;

    // What has run out is bought with what nothing else needed: with gold, or with a thing of which as much is left afterwards.
    private static bool IsWorthIt(ShopPickTableData offer) => BagModel.GetPropsCountByID(offer.ProductId) < offer.ProductNum && (Currency)offer.PriceType switch
    {
        Currency.Gold => true,
        Currency.Diamond => false,
        _ => BagModel.GetPropsCountByID(offer.PriceType) >= 2 * offer.Price,
    };

    private void OpenChests()
    {
        foreach (var chest in BagModel.GetPropsByType(ItemType.Box).ToList()) ask(new OpenItemBoxReq { ItemId = chest.id, Count = (int)chest.count });
        foreach (var chest in BagModel.GetPropsByType(ItemType.SelectBox).ToList())
            if (chest.PropsTableData.SelectedID is [var first, ..])
                ask(new SelectBoxOpenReq { BoxId = chest.id, Count = (int)chest.count, SelectItems = { new SelectBoxItemProtocal { ItemId = first.id, ItemCount = (int)chest.count } } });
        foreach (var chest in TableDataSystem.GetAllEquipBoxTableData())
        {
            ask(new OpenEquipBoxReq { Id = chest.ID, Type = Free });
            while (CanSpare(chest) && ask(new OpenEquipBoxReq { Id = chest.ID, Type = Once })) { }
        }
        foreach (var call in TableDataSystem.GetAllHeroBoxTableData())
        {
            ask(new HeroBoxOpenReq { HeroBoxId = call.ID, IsFree = true });
            while (BagModel.GetPropsCountByID(call.CostItem.id) >= call.CostItem.value && ask(new HeroBoxOpenReq { HeroBoxId = call.ID })) { }
        }
        ask(new OpenTalentBoxReq { IsFree = true });
        while (Has(Constant.RuneDrawPrice) && ask(new OpenTalentBoxReq())) { }
        while (ask(new RingDrawAwardReq { IsFree = true }) || (Has(Constant.RingDrawPrice) && ask(new RingDrawAwardReq()))) { }
    }

    private bool CanSpare(EquipBoxTableData chest) =>
        BagModel.GetPropsCountByID(chest.CostItem.id) >= chest.CostItem.count || UserInfoModel.Diamond >= chest.Cost.count + DiamondsToKeep;

    // Diamonds go into equipment first.
    private static bool Has(Constant price) =>
        TableDataSystem.GetConstantItems(price) is [var item, ..] && BagModel.GetPropsCountByID(item.id) >= item.value;

    private void Dress()
    {
        ask(new EquipCombineReq { CombType = AllPieces });
        foreach (var pieces in EquipModel.EquipDataList.ToLookup(static piece => piece.EquipType))
            if (pieces.MaxBy(static piece => (piece.Quality, piece.isWorn, piece.BattlePower)) is { isWorn: false } best)
                Wear(best);
        // What was put into the old piece comes back, and goes into the new one.
        var old = EquipModel.EquipDataList.Where(static piece => !piece.isWorn && piece.Level > 1).Select(static piece => (piece.instanceID, piece.EquipType)).ToList();
        foreach (var (id, slot) in old)
            if (ask(new EquipResetReq { Id = id }) && EquipModel.WornEquipDict.TryGetValue(slot, out var successor))
                while (ask(new EquipLevelUpReq { Id = successor.instanceID })) { }
    }

    private void Wear(PropsEquipData piece)
    {
        EquipModel.SetSelectEquipData(piece, piece.EquipType);
        var answer = send(new WearEquipReq { Id = piece.instanceID, Wear = true });
        if (answer.isSucceed) EquipModel.WearEquip(answer.Message<WearEquipResp>());
    }

    private void SetGems()
    {
        foreach (var row in TableDataSystem.GetAllPropsCombineTableData())
            if (TableDataSystem.GetSingleProps_Props(row.ComId)?.ItemType == ItemType.Gem)
                while (BagModel.GetPropsCountByID(row.ComId) >= row.ComNum && ask(new PropsCombineReq { ItemId = row.ID, Count = 1 })) { }
        foreach (var (slot, sockets) in EquipModel.StoneDic)
            for (var socket = 0; socket < sockets.Count; socket++)
            {
                if (BestGem(slot, socket) is not { } better || better.Level <= LevelOf(sockets[socket].ItemId)) continue;
                var place = new InlayGemReq { GemPos = (GemPosition)socket, EquipPos = (Com.Zelk.Protocol.EquipType)slot, OptType = Remove };
                ask(place);
                // The one that came out may be better still: screens know only of gems that they set themselves.
                ask(new InlayGemReq(place) { Id = BestGem(slot, socket)!.id, OptType = Inlay });
            }
    }

    private static PropsBagData? BestGem(Tables.EquipType slot, int socket) =>
        BagModel.GetPropsByType(ItemType.Gem).Where(gem => GemText.Fits(gem, slot, socket)).MaxBy(static gem => gem.Level);

    private static int LevelOf(int gem) => TableDataSystem.GetSingleProps_Props(gem)?.Level ?? 0;

    // One step of each in turn, so that nothing is left behind.
    private void Raise()
    {
        foreach (var ring in TableDataSystem.GetAllRingTableData())
            if (MagicRingModel.GetRing(ring.ID) is not { IsActive: true }) ask(new RingActiveReq { RingId = ring.ID });
        Repeat(OwnSteps());
        ask(new EquipBreakReq());
        // Others help the one who fights.
        foreach (var hero in HeroModel.HeroGameDataList.ToList())
            if (!hero.HadOwned && hero.BasicTableData.UnlockType is Tables.HeroUnlockType.eHeroPiece or Tables.HeroUnlockType.eGold)
                ask(new HeroUnlockReq { Id = hero.ID });
        Repeat(HeroModel.HeroGameDataList.Where(static hero => hero.HadOwned).Select(static hero => new IMessage[] { new HeroLvUpReq { Id = hero.ID }, new HeroStarLvUpReq { Id = hero.ID } }));
    }

    // One piece after the other, until the dew runs out.
    private void Wash(int day)
    {
        if (washed.Day != day) washed = (day, 0);
        var pieces = EquipModel.WornEquipDict.Values.ToList();
        while (pieces.Count > 0 && washed.Rounds < habits.WashesOfDay)
        {
            pieces.RemoveAll(piece => !Wash(piece));
            if (pieces.Count > 0) washed.Rounds++;
        }
    }

    private bool Wash(PropsEquipData piece)
    {
        var answer = send(new EquipWashReq { Id = piece.instanceID });
        if (!answer.isSucceed) return false;
        var rolled = answer.Message<EquipWashResp>();
        EquipModel.EquipWash(piece, rolled.CurWashAttrs, rolled.NewWashAttrs);
        if (piece.IsNewWashBetter && betterSets++ % habits.BetterSetsForOneKept == 0 && ask(new EquipWashReplaceReq { Id = piece.instanceID })) piece.RefreshWashAttribute(piece.NewWashPropertys);
        return true;
    }

    private void Repeat(IEnumerable<IMessage[]> ways)
    {
        var steps = ways.ToList();
        while (steps.Count > 0)
            steps.RemoveAll(step => !Array.Exists(step, ask.Invoke));
    }

    // What raises something; where there are several ways, the first that is open.
    private static IEnumerable<IMessage[]> OwnSteps()
    {
        var hero = HeroModel.CurUseHeroGameData!.ID;
        yield return [new HeroLvUpReq { Id = hero }];
        yield return [new HeroStarLvUpReq { Id = hero }];
        yield return [new WeaponSlotOutLevelUpReq { WeaponSlotOutGroupId = WeaponRunes }];
        foreach (var piece in EquipModel.WornEquipDict.Values)
        {
            yield return [new EquipLevelUpReq { Id = piece.instanceID }];
            yield return [new EquipForgeReq { Id = piece.instanceID }];
        }
        foreach (var rune in TableDataSystem.GetAllRune_General().Select(static row => row.Group).Distinct())
            yield return [new BigTalentLvUpReq { BigTalentId = rune }];
        foreach (var ring in MagicRingModel.AllGameDataList.Where(static ring => ring.IsActive))
            yield return [new RingLvUpReq { RingId = ring.ID }, new RingBreakLvUpReq { RingId = ring.ID }, new RingStarLvUpReq { RingId = ring.ID }];
    }
}
