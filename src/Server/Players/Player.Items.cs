using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features;
using Zelk.Server.Features.Equipment;
using Zelk.Server.Features.Items;
using Zelk.Tables;
using ItemType = Zelk.Tables.ItemType;

namespace Zelk.Server.Players;

internal sealed partial class Player
{
    // Stacks go by the id of their item, so that of a piece must lie above them all.
    private const long FirstPieceId = 1_000_000_000;

    private readonly SortedSet<int> changedItems = [];
    private readonly List<ItemEquip> newPieces = [];
    private readonly List<ItemEquip> lostPieces = [];
    private readonly List<ShowGainItemsNotify> gains = [];

    /// <summary>What the player has of a currency or a stacked item.</summary>
    public long CountOf(int item) =>
        item == (int)Currency.ActionPoint ? State<ItemEnergyUpdateNotify>().Energy.Count : State<ItemState>().Items.GetValueOrDefault(item);

    /// <summary>Takes the whole price, or nothing when something of it is short.</summary>
    public bool TryPay(out ErrorCode shortage, params ReadOnlySpan<Goods> prices)
    {
        shortage = ErrorCode.NoError;
        foreach (var (item, _) in prices)
            if (shortage == ErrorCode.NoError && CountOf(item) < TotalOf(item, prices))
                shortage = (Currency)item switch
                {
                    Currency.Gold => ErrorCode.CostCoinNotEnough,
                    Currency.Diamond => ErrorCode.CostDiamondNotEnough,
                    _ => ErrorCode.CostStuffNotEnough,
                };
        if (shortage != ErrorCode.NoError)
            return false;

        foreach (var (item, count) in prices)
            if (count > 0)
                Spend(item, count);
        return true;
    }

    // A price may name an item twice.
    private static long TotalOf(int item, ReadOnlySpan<Goods> prices)
    {
        var total = 0L;
        foreach (var price in prices)
            total += price.Item == item ? price.Count : 0;
        return total;
    }

    /// <summary>Gives something to the player, who hears of the new amount before the reply.</summary>
    public void Gain(Goods goods)
    {
        var (item, count) = goods;
        var kind = KindOf(item);
        if (count <= 0 || kind == ItemType.None)
            return;
        Report(ConditionType.ItemGetCountType1054, (int)kind, count);
        switch (kind)
        {
            case ItemType.Equip:
                for (var i = 0; i < count; i++)
                    newPieces.Add(AddPiece(item));
                break;
            case ItemType.PlayerExp:
                GainExperience(count);
                break;
            case ItemType.Energy:
                GainEnergy(count);
                break;
            case var _ when FeatureCatalogue.Take(this, goods):
                break;
            default:
                var held = CountOf(item);
                SetCount(item, held > long.MaxValue - count ? long.MaxValue : held + count);
                break;
        }
    }

    /// <summary>Gives what a feature takes at once (<see cref="Feature.Take"/>), and nothing else.</summary>
    /// <returns>Whether it was given.</returns>
    public bool TryGainAtOnce(Goods goods)
    {
        if (!FeatureCatalogue.Take(this, goods))
            return false;
        Report(ConditionType.ItemGetCountType1054, (int)KindOf(goods.Item), goods.Count);
        return true;
    }

    /// <summary>Tells the client an amount that it has counted by itself until now.</summary>
    public void TellAmount(int item) => changedItems.Add(item);

    /// <summary>Gives things and lets the client show them.</summary>
    public void GainAndShow(params ReadOnlySpan<Goods> all)
    {
        var shown = new ShowGainItemsNotify();
        foreach (var goods in all)
        {
            Gain(goods);
            shown.Item.Add(goods.ToItem());
        }
        gains.Add(shown);
    }

    public ItemEquip? FindPiece(long id) => State<PropsPack>().Equipments.FirstOrDefault(piece => piece.Id == id);

    /// <summary>Makes a new piece of equipment without telling the client.</summary>
    public ItemEquip AddPiece(int item)
    {
        var (state, pieces) = (State<EquipmentState>(), State<PropsPack>().Equipments);
        // The newest piece stands last. Damage may have taken the count and left the pieces.
        state.LastPieceId = Math.Max(state.LastPieceId, pieces is [.., var newest] ? newest.Id : FirstPieceId) + 1;
        var piece = new ItemEquip { Id = state.LastPieceId, ItemId = item, Count = 1, Level = 1 };
        pieces.Add(piece);
        return piece;
    }

    /// <summary>Takes pieces away, thousands as fast as one.</summary>
    public void RemovePieces(IEnumerable<ItemEquip> pieces)
    {
        var gone = new HashSet<long>();
        foreach (var piece in pieces)
        {
            gone.Add(piece.Id);
            State<EquipmentState>().Spendings.Remove(piece.Id);
            State<EquipmentState>().Works.Remove(piece.Id);
            lostPieces.Add(piece);
        }
        var kept = State<PropsPack>().Equipments.Where(piece => !gone.Contains(piece.Id)).ToList();
        State<PropsPack>().Equipments.Clear();
        State<PropsPack>().Equipments.AddRange(kept);
    }

    /// <returns>The place of one entry, drawn by weight.</returns>
    public int Draw(IEnumerable<int> weights)
    {
        var list = weights.ToList();
        var mark = random.Next(Math.Max(list.Sum(), 1));
        return Math.Max(list.FindIndex(weight => (mark -= weight) < 0), 0);
    }

    /// <summary>What becomes of an item in the player's hands. Currencies need no row of their own.</summary>
    public static ItemType KindOf(int item) => (Currency)item switch
    {
        Currency.ActionPoint => ItemType.Energy,
        Currency.PlayerExp => ItemType.PlayerExp,
        var currency when Enum.IsDefined(currency) => ItemType.Currency,
        _ => TableDataSystem.GetSingleProps_Props(item)?.ItemType ?? ItemType.None,
    };

    private void Spend(int item, long count)
    {
        if (item == (int)Currency.ActionPoint)
            SpendEnergy(count);
        else
            SetCount(item, CountOf(item) - count);
        Report(ConditionType.ItemConsumeCount1013, item, count);
        if (KindOf(item) is not (ItemType.Currency or ItemType.Energy))
            Report(ConditionType.ItemConsumeNum1061, item, count);
    }

    private void SetCount(int item, long count)
    {
        var items = State<ItemState>().Items;
        if (count > 0)
            items[item] = count;
        else
            items.Remove(item);
        changedItems.Add(item);
    }

    /// <summary>Puts the new amounts before the other pushes, so that these find them, and what was gained after all.</summary>
    /// <param name="told">Amounts that the reply tells.</param>
    private void PushAmounts(IReadOnlyCollection<int> told)
    {
        List<IMessage> amounts = [];
        if (newPieces.Count > 0)
            amounts.Add(new ItemEquipUpdateNotify { IsAdd = true, Item = { newPieces } });
        if (lostPieces.Count > 0)
            amounts.Add(new ItemEquipUpdateNotify { Item = { lostPieces } });

        var currencies = new CurrencyUpdateNotify();
        foreach (var item in changedItems)
        {
            if (told.Contains(item))
                continue;
            var count = CountOf(item);
            if (item == (int)Currency.ActionPoint)
                Push(State<ItemEnergyUpdateNotify>());
            else if (KindOf(item) == ItemType.Currency)
                currencies.CurrencyInfoList.Add(new CurrencyProtocol { CurrencyId = item, Count = count });
            else
                amounts.Add(StackPush(item, count));
        }
        if (currencies.CurrencyInfoList.Count > 0)
            amounts.Add(currencies);

        pushes.InsertRange(0, amounts);
        pushes.AddRange(gains);
        gains.Clear();
        ForgetAmounts();
    }

    private void ForgetAmounts()
    {
        newPieces.Clear();
        lostPieces.Clear();
        changedItems.Clear();
    }

    private static IMessage StackPush(int item, long count) => KindOf(item) switch
    {
        ItemType.Gem => new ItemGemUpdateNotify { IsAdd = count > 0, Item = new ItemGem { Id = item, ItemId = item, Count = count } },
        ItemType.Box => new ItemBoxUpdateNotify { IsAdd = count > 0, Item = new ItemBox { Id = item, ItemId = item, Count = count } },
        ItemType.SelectBox => new SelectBoxUpdateNotify
        {
            SelectBox = new SelectBoxProtocal { ItemId = item, ItemCount = (int)Math.Min(count, int.MaxValue) },
        },
        _ => new ItemStuffUpdateNotify { IsAdd = count > 0, Item = new ItemStuff { Id = item, ItemId = item, Count = count } },
    };
}
