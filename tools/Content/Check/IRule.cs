namespace Zelk.Content.Checks;

/// <summary>One thing that must hold everywhere in the content.</summary>
public interface IRule
{
    IEnumerable<Finding> Check(GameContent content);
}
