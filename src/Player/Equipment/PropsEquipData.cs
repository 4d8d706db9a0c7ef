using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A piece of equipment with everything that was done to it.</summary>
public sealed class PropsEquipData : PropsBagData, IStrongPiece
{
    private static readonly GenericPool<PropsEquipData> pool = new();

    private readonly List<EquipWashGameData> washAttributes = [];
    private readonly List<EquipWashGameData> newWashAttributes = [];
    private readonly IDCount[] upgradeCost = [new(), new()];
    private int level;
    private bool? qualityCanUp;

    public PropsEquipData() { }

    public PropsEquipData(int id, int level) => Init(id, level);

    public long Attack { get; private set; }

    public long Hp { get; private set; }

    public long Defend { get; private set; }

    public long UpgradeAttack { get; private set; }

    public long UpgradeHp { get; private set; }

    public long UpgradeDefend { get; private set; }

    public long BattlePower { get; private set; }

    public bool isWorn;

    public override int Level => level;

    /// <summary>What forging rolled, in 1/10000 of the basic attribute.</summary>
    public int ForgeAttributeValue { get; private set; }

    public AttributeData? ForgingProperty { get; private set; }

    public IReadOnlyList<EquipWashGameData> WashPropertys => washAttributes;

    /// <summary>What the last washing rolled, until the player takes it or washes again.</summary>
    public IReadOnlyList<EquipWashGameData> NewWashPropertys => newWashAttributes;

    /// <summary>The new roll is the weaker one, so that taking it must be confirmed.</summary>
    public bool NeedWashConfirm => NewWashGain < 0;

    /// <summary>The new roll is the better one, so that washing it away must be confirmed.</summary>
    public bool IsNewWashBetter => NewWashGain > 0;

    /// <summary>The battle power of what was washed into it, by which the wash halo grows.</summary>
    public long WashPower => PowerOf(washAttributes);

    private long NewWashGain => newWashAttributes.Count > 0 ? PowerOf(newWashAttributes) - WashPower : 0;

    /// <summary>Something was spent on it that comes back.</summary>
    public override bool CanReset => level > 1 || ForgeAttributeValue > 0 || washAttributes.Count > 0;

    /// <summary>Lies there unused and as it was found, so that "Combine all" may take it.</summary>
    public bool IsSpare => !isWorn && !CanReset;

    /// <summary>No piece outgrows its owner.</summary>
    public bool IsMax => level >= UserInfoModel.Level;

    public bool QualityCanUp => qualityCanUp ??= TableDataSystem.GetSingleProps_Props(id + 1) != null;

    public AttributeData? UpgradeAttributeData => GetUpgradeTbl is { } row ? TableDataSystem.GetEquipUpgradeAttributeData(row) : null;

    /// <summary>None at the last level.</summary>
    public AttributeData? NextLevelUpgradeAttributeData => GetNextUpgradeTbl is { } row ? TableDataSystem.GetEquipUpgradeAttributeData(row) : null;

    public Equip_Upgrade? GetUpgradeTbl => EquipTables.Upgrade(GrowUp, level);

    public Equip_Upgrade? GetNextUpgradeTbl => EquipTables.Upgrade(GrowUp, level + 1);

    /// <summary>Gold and material of the next level.</summary>
    public IReadOnlyList<IDCount> UpgradeCostMatInfo
    {
        get
        {
            var row = GetUpgradeTbl;
            (upgradeCost[0].id, upgradeCost[0].count) = ((int)Currency.Gold, row?.CoinCost ?? 0);
            (upgradeCost[1].id, upgradeCost[1].count) = (row?.CardCost ?? 0, row?.CardNum ?? 0);
            return upgradeCost;
        }
    }

    /// <summary>A piece to show; those that the player owns are never in the pool.</summary>
    public static PropsEquipData GetOne(int id, int level)
    {
        var data = Take(pool, id, 1);
        data.level = level;
        return data;
    }

    public static void Recycle(PropsEquipData data) => pool.RecycleInstance(data);

    public static new void RecycleAll() => pool.RecycleAllInstance();

    /// <summary>Makes this a new piece of that kind, at level 1.</summary>
    public override void Init(int id)
    {
        base.Init(id);
        instanceID = 0;
        isWorn = false;
        (Attack, Hp, Defend, UpgradeAttack, UpgradeHp, UpgradeDefend, BattlePower) = (0, 0, 0, 0, 0, 0, 0);
        qualityCanUp = null;
        Reset();
    }

    public void Init(int itemID, int level)
    {
        Init(itemID);
        this.level = level;
    }

    /// <summary>Takes back all that was done to the piece.</summary>
    public void Reset()
    {
        level = 1;
        RefreshForgingAttr(0);
        washAttributes.Clear();
        newWashAttributes.Clear();
    }

    public void RefreshAttr((float attack, float hp, float defend) values) =>
        (Attack, Hp, Defend) = ((long)values.attack, (long)values.hp, (long)values.defend);

    public void RefreshUpgradeAttr(EquipAttrValue values) =>
        (UpgradeAttack, UpgradeHp, UpgradeDefend) = (values.Attack, values.HP, values.Defend);

    public void SetBattlePower(long value) => BattlePower = value;

    /// <summary>Takes over all that the server says of the piece at login.</summary>
    public void Take(ItemEquip equip)
    {
        level = Math.Max(equip.Level, 1);
        isWorn = equip.State == (int)EquipStatus.StatusWear;
        RefreshForgingAttr(equip.ForgeRandomAddAttr);
        RefreshWashAttribute(equip.WashRefineAddAttr);
        RefreshNewWashAttribute(equip.NewWashRefineAddAttr);
    }

    /// <summary>Takes the level from the answer to an upgrade.</summary>
    public void UpdateData(ItemEquip equip) => level = equip.Level;

    public void RefreshForgingAttr(int value)
    {
        ForgeAttributeValue = value;
        ForgingProperty = EquipStrength.Forged(BasicAttributeData, value);
    }

    /// <summary>Takes over the server's list; an empty one says nothing.</summary>
    public void RefreshWashAttribute(IReadOnlyCollection<ItemAttribute> attributes)
    {
        if (attributes.Count > 0) Fill(washAttributes, attributes);
    }

    /// <summary>The player took another roll, such as the new one.</summary>
    public void RefreshWashAttribute(IReadOnlyList<EquipWashGameData> attributes)
    {
        var taken = attributes.ToArray();
        washAttributes.Clear();
        washAttributes.AddRange(taken);
    }

    /// <summary>Takes over the roll that waits for the player's decision; an empty one ends the waiting.</summary>
    public void RefreshNewWashAttribute(IReadOnlyCollection<ItemAttribute> attributes) => Fill(newWashAttributes, attributes);

    private static long PowerOf(List<EquipWashGameData> attributes) => attributes.Sum(entry => entry.AttributeData?.BattlePower ?? 0);

    private void Fill(List<EquipWashGameData> list, IEnumerable<ItemAttribute> attributes)
    {
        list.Clear();
        foreach (var attribute in attributes)
        {
            if (EquipTables.Wash(PropsTableData, attribute.Id) is { } row) list.Add(new(row, attribute.Val));
            else Debug.LogError($"No washing gives item {id} the attribute {attribute.Id}");
        }
    }
}
