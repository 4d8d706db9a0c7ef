namespace GameFramework;

/// <summary>An item in the player's bag: a stack, or one piece of something that doesn't stack.</summary>
public class PropsBagData : PropsCountData
{
    public PropsBagData() { }

    public PropsBagData(int id) : base(id, 0) { }

    /// <summary>The server's number for it; 0 for what is only known by its item.</summary>
    public long instanceID;

    public virtual int Level => PropsTableData.Level;

    /// <summary>The bag finds it under this number.</summary>
    public long Key => instanceID == 0 ? id : instanceID;
}
