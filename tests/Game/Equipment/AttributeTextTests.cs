/*
 * Checks that stored values for a percentage attribute, counted in hundredths of a percent, are
 * written without rounding: 25 reads 0.25%.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests.Equipment;

public sealed class AttributeTextTests : GameTest
{
    private const int CriticalChance = 20;

    [Theory]
    [InlineData(300, "3%")]
    [InlineData(250, "2.5%")]
    [InlineData(25, "0.25%")]
    public void A_percentage_reads_neither_more_nor_less_than_it_is(long value, string text) =>
        Assert.Equal(text, AttributeData.GetOne(CriticalChance, value)!.ValueText);
}
