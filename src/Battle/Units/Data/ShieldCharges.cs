namespace GameFramework;

/// <summary>The blows that one skill stops whole.</summary>
/// <param name="most">How many, until they are spent.</param>
/// <param name="isNewInRooms">Whether each room brings them back.</param>
public sealed class ShieldCharges(int most, bool isNewInRooms)
{
    public int Spent { get; set; }

    public int Left => most - Spent;

    public bool IsNewInRooms => isNewInRooms;
}
