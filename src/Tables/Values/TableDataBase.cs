namespace GameFramework;

/// <summary>The base of every design-table row.</summary>
public abstract class TableDataBase
{
    /// <summary>The row's key.</summary>
    public int ID;
}
