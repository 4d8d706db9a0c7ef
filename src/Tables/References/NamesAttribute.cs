namespace Zelk.Tables;

/// <summary>Marks a column whose values name content outside the tables. An empty name or an id below 1 names none.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NamesAttribute(ContentKind kind) : Attribute
{
    public ContentKind Kind { get; } = kind;
}
