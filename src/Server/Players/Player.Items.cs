using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Profile;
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
        item == (int)Currency.ActionPoint ? State.Energy.Energy.Count : State.Items.GetValueOrDefault(item);

    /// <summary>Takes the whole price, or nothing when something of it is short.</summary>
    public bool TryPay(out ErrorCode shortage, params ReadOnlySpan<Goods> prices)
    {
        shortage = ErrorCode.NoError;
        foreach (var (item, count) in prices)
            if (CountOf(item) < count)
                shortage = (Currency)item switch
                {
                    _ when shortage != ErrorCode.NoError => shortage,
                    Currency.Gold => ErrorCode.CostCoinNotEnough,
                    Currency.Diamond => ErrorCode.CostDiamondNotEnough,
                    _ => ErrorCode.CostStuffNotEnough,
                };
        if (shortage != ErrorCode.NoError)
            return false;

        foreach (var (item, count) in prices)
            if (item == (int)Currency.ActionPoint)
                SpendEnergy(count);
            else if (count > 0)
                SetCount(item, CountOf(item) - count);
        return true;
    }

    /// <summary>Gives something to the player, who hears of the new amount after the reply.</summary>
    public void Gain(Goods goods)
    {
        var (item, count) = goods;
        if (count <= 0)
            return;
        switch (KindOf(item))
        {
            case ItemType.None:
                break;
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
            case ItemType.Head or ItemType.HeadFrame:
                Avatars.Give(this, TableDataSystem.GetAllAvatarTableData().FirstOrDefault(avatar => avatar.ItemID == item));
                break;
            default:
                var held = CountOf(item);
                SetCount(item, held > long.MaxValue - count ? long.MaxValue : held + count);
                break;
        }
    }

    /// <summary>Gives things and lets the client show them.</summary>
    public void GainAndShow(params ReadOnlySpan<Goods> all)
    {
        var shown = new ShowGainItemsNotify();
        foreach (var goods in all)
        {
            Gain(goods);
            shown.Item.Add(new ItemProtocol { ItemId = goods.Item, ItemCount = goods.Count });
        }
        gains.Add(shown);
    }

    public ItemEquip? FindPiece(long id) => State.Equipment.Equipments.FirstOrDefault(piece => piece.Id == id);

    /// <summary>Makes a new piece of equipment without telling the client.</summary>
    public ItemEquip AddPiece(int item)
    {
        State.LastPieceId = Math.Max(State.LastPieceId, FirstPieceId) + 1;
        var piece = new ItemEquip { Id = State.LastPieceId, ItemId = item, Count = 1, Level = 1 };
        State.Equipment.Equipments.Add(piece);
        return piece;
    }

    public void RemovePiece(ItemEquip piece)
    {
        State.Equipment.Equipments.Remove(piece);
        State.Spendings.Remove(piece.Id);
        lostPieces.Add(piece);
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

    private void SetCount(int item, long count)
    {
        if (count > 0)
            State.Items[item] = count;
        else
            State.Items.Remove(item);
        changedItems.Add(item);
    }

    private void PushItemChanges()
    {
        if (newPieces.Count > 0)
            Push(new ItemEquipUpdateNotify { IsAdd = true, Item = { newPieces } });
        if (lostPieces.Count > 0)
            Push(new ItemEquipUpdateNotify { Item = { lostPieces } });

        var currencies = new CurrencyUpdateNotify();
        foreach (var item in changedItems)
        {
            var count = CountOf(item);
            if (KindOf(item) == ItemType.Currency)
                currencies.CurrencyInfoList.Add(new CurrencyProtocol { CurrencyId = item, Count = count });
            else
                Push(StackPush(item, count));
        }
        if (currencies.CurrencyInfoList.Count > 0)
            Push(currencies);
        if (energyChanged)
            Push(State.Energy);

        // Last, so that the bag holds what is shown.
        pushes.AddRange(gains);
        ForgetItemChanges();
    }

    private void ForgetItemChanges()
    {
        newPieces.Clear();
        lostPieces.Clear();
        changedItems.Clear();
        gains.Clear();
        energyChanged = false;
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
