/*
 * Gathers the lines of the IFeatureState classes in this assembly and the lit badges into one
 * list, which AssertIs compares with an earlier one.
 */
using System.Reflection;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Client.Tests;

/// <summary>Everything that the models know of the player.</summary>
internal static class PlayerState
{
    /// <summary>
    /// Found by reflection, so a new feature needs no registration but does need a parameterless
    /// constructor.
    /// </summary>
    private static readonly IFeatureState[] features = [.. typeof(PlayerState).Assembly.GetTypes()
        .Where(static type => type.IsClass && type.IsAssignableTo(typeof(IFeatureState)))
        .Select(static type => (IFeatureState)Activator.CreateInstance(type)!)];

    public static List<string> Describe() =>
        [.. features.SelectMany(static feature => feature.Describe()), .. LitBadges().Select(static key => $"badge {key}")];

    /// <summary>
    /// Sorted by id and without nulls, so the order of the list makes no difference.
    /// </summary>
    public static string Describe(IEnumerable<AttributeData?> attributes) =>
        string.Join(' ', attributes.OfType<AttributeData>().OrderBy(entry => entry.id).Select(entry => $"{entry.id}:{entry.value}"));

    /// <summary>Fails with the lines that differ.</summary>
    public static void AssertIs(List<string> expected)
    {
        var actual = Describe();
        // Compares in both directions as sets: order and repeated lines don't count, and equal
        // lists give two empty texts.
        Assert.Equal(string.Join('\n', expected.Except(actual)), string.Join('\n', actual.Except(expected)));
    }

    public static IEnumerable<string> LitBadges() => Badges().Where(RedDotManager.IsValid);

    /// <summary>
    /// A key with "{0}" stands for numbered badges and is tried with 0 to 39. A badge numbered
    /// higher would go unnoticed.
    /// </summary>
    private static IEnumerable<string> Badges() => typeof(RedDotDefine).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(field => field.IsLiteral).Select(field => (string)field.GetRawConstantValue()!)
        .SelectMany(key => Enumerable.Range(0, key.Contains("{0}") ? 40 : 1).Select(number => string.Format(key, number)));
}
