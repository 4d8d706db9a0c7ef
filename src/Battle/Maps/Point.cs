namespace GameFramework;


/// <summary>A cell of the room's grid.</summary>
public readonly record struct Point(int x, int y);
