namespace Zelk.Content.Rows;

/// <summary>What the names in a formula stand for.</summary>
public interface IScope
{
    /// <exception cref="FormatException">Nothing has this name.</exception>
    double Number(string name);
}
