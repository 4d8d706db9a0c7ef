namespace Zelk.Client.Tests;

/// <summary>What the models of a feature know of the player, as lines that can be compared. Found by itself.</summary>
internal interface IFeatureState
{
    IEnumerable<string> Describe();
}
