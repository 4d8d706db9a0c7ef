using Zelk.Graphics;

namespace GameFramework;

/// <summary>An item as screens show it: its row with everything that follows from it. Texts are in the language of the moment.</summary>
public class PropsBasicData
{
    private const int QualityTexts = 1200000;
    private const int TypeTexts = 1040000;
    private const int SlotTexts = 1080401;

    private static Dictionary<int, PropsBasicData>? basicDataDict;

    private Dictionary<string, QualityAttribute>? qualityAllAttrData;

    public PropsBasicData() { }

    public PropsBasicData(int id) => Init(id);

    static PropsBasicData() => Statics.Register(typeof(PropsBasicData), () => basicDataDict = null);

    /// <summary>One shared record for each row, to read and never to change.</summary>
    public static IReadOnlyDictionary<int, PropsBasicData> BasicDataDict => basicDataDict ??= ReadAll();

    public int id { get; private set; }

    public Props_Props PropsTableData { get; private set; } = null!;

    public int Quality => PropsTableData.Quality;

    public string QualityName => TextSystem.GetText(QualityTexts + Quality);

    /// <summary>Equipment says its quality with its name.</summary>
    public string NameWithQuality => IsStackable ? Name : $"{QualityName}·{Name}";

    public string Name => TextSystem.GetText(PropsTableData.NameTextID);

    public string Des => TextSystem.GetText(PropsTableData.DesTextID);

    public string TypeName => TextSystem.GetText(TypeTexts + (int)PropType);

    public string EquipTypeName => TextSystem.GetText(SlotTexts + Position);

    public Color QualityColor => ColorDefine.QualityColors.GetValueOrDefault(Quality, Color.White);

    public Sprite? ItemSprite => SpriteAtlasSystem.GetProps(id);

    public ItemType PropType => PropsTableData.ItemType;

    public EquipType EquipType => PropsTableData.EquipType;

    /// <summary>The slot that equipment is worn in, from 1.</summary>
    public int Position => (int)EquipType;

    public GemStoneType StoneType => (GemStoneType)PropsTableData.ItemSubtype;

    public bool IsStackable => PropsTableData.Overlying > 1;

    /// <summary>A box that can be opened from the bag.</summary>
    public bool CanUse => PropType == ItemType.Box;

    public int MaxLevel => PropsTableData.MaxLevel;

    public int GrowUp => PropsTableData.GrowUp;

    public BagTabType BagTabType => PropsTableData.BagTabType;

    public IReadOnlyList<int> Skills => PropsTableData.Skills;

    /// <summary>None for an item without one.</summary>
    public AttributeData? BasicAttributeData { get; private set; }

    public IReadOnlyList<AttributeData> QualityAttributeData { get; private set; } = [];

    public PropsCombineTableData? PropsCombineTableData { get; private set; }

    public bool CanCombine => PropsCombineTableData != null;

    /// <summary>Equipment that was worked on can be brought back to its first state.</summary>
    public virtual bool CanReset => false;

    public bool CanRecycle { get; private set; }

    /// <summary>What every quality of this equipment brings, each with the first quality that has it.</summary>
    public IReadOnlyDictionary<string, QualityAttribute> QualityAllAttrData => qualityAllAttrData ??= ReadAllQualities();

    /// <returns>None for an id that no item has.</returns>
    public static PropsBasicData? GetOne(int id) => BasicDataDict.GetValueOrDefault(id);

    /// <summary>Makes this record that of another item.</summary>
    /// <exception cref="KeyNotFoundException">There is no such item.</exception>
    public virtual void Init(int id)
    {
        PropsTableData = TableDataSystem.GetSingleProps_Props(id) ?? throw new KeyNotFoundException($"ID:{id}配置不存在");
        this.id = id;
        BasicAttributeData = TableDataSystem.GetEquipBasicAttributeData(PropsTableData);
        QualityAttributeData = [.. TableDataSystem.GetEquipQualityAttributeData(PropsTableData).OfType<AttributeData>()];
        PropsCombineTableData = TableDataSystem.GetSinglePropsCombineTableData(id);
        CanRecycle = TableDataSystem.GetSingleEquip_Resolve(id) != null;
        qualityAllAttrData = null;
    }

    private static Dictionary<int, PropsBasicData> ReadAll()
    {
        var rows = TableDataSystem.GetAllProps_Props();
        var all = new Dictionary<int, PropsBasicData>(rows.Count);
        foreach (var row in rows)
            all.TryAdd(row.ID, new PropsBasicData(row.ID));
        return all;
    }

    private Dictionary<string, QualityAttribute> ReadAllQualities()
    {
        var all = new Dictionary<string, QualityAttribute>();
        foreach (var row in TableDataSystem.GetAllProps_Props())
        {
            if (row.Different != PropsTableData.Different) continue;
            foreach (var entry in row.QualityAttributes ?? [])
                all.TryAdd($"{entry.id}_{entry.value}", new() { attrUnlockQuality = row.Quality, attributeData = AttributeData.GetOne(entry.id, entry.value) });
            foreach (var skill in row.Skills)
                if (skill != 0)
                    all.TryAdd("skill_" + skill, new() { skillUnlockQuality = row.Quality, skillID = skill, isSkill = true });
        }
        return all;
    }
}
