using System.Globalization;

namespace GameFramework;

/// <summary>Texts that the shops and events share.</summary>
public static class UIHelper
{
    /// <returns>A price in coins, red when the player has fewer.</returns>
    public static string GetCoinNumberTxt(int value) =>
        UserInfoModel.Coin < value ? $"<color=#A63032>{value}</color>" : $"<color=#522C16>{value}</color>";

    /// <returns>A price in any item, red when the player has too few.</returns>
    public static string GetPriceTxt(IDIntValue price) => price.id == (int)Currency.Coin ? GetCoinNumberTxt(price.value)
        : GameDataUtil.CheckPropsIsEnough(price.id, price.value) ? price.value.ToString() : $"<color=#A63032>{price.value}</color>";

    /// <returns>The same list in another order.</returns>
    public static List<GetPropsTipsData> ShuffleList(List<GetPropsTipsData> list)
    {
        System.Random.Shared.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list));
        return list;
    }

    /// <returns>What a draw may bring and how likely it is, the likeliest first.</returns>
    public static string GetRecruitRadioDesc(int dropID)
    {
        if (TableDataSystem.GetSingleDrop_NewDrop(dropID) is not { } drop) return "";
        var sum = (float)drop.Weight.Sum();
        var lines = new List<ParameterArgs>();
        for (var i = 0; i < drop.Item.Length; i++)
            if (TableDataSystem.GetSingleProps_Props(drop.Item[i]) is { } item)
                lines.Add(new(drop.Weight[i], DescribeChance(TextSystem.GetText(item.NameTextID), drop.Num[i], sum > 0 ? drop.Weight[i] / sum : 0)));
        return string.Join('\n', lines.OrderByDescending(static line => line.argInt).Select(static (line, i) => $"{i + 1}.{line.argStr}"));
    }

    /// <returns>A prize and how likely it is.</returns>
    /// <param name="chance">From 0 to 1.</param>
    public static string DescribeChance(string? name, int count, float chance) => string.Create(CultureInfo.InvariantCulture, $"{name} x{count}: {chance * 100:F2}%");
}
