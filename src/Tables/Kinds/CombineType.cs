namespace Zelk.Tables;

/// <summary>What an item is combined into.</summary>
public enum CombineType
{
    eNone = 0,
    eEquip = 1,
    eItem = 2,
}
