namespace GameFramework;

/// <summary>Stands in a room's scene once it can be entered.</summary>
public sealed class RoomControl : SingletonBehaviour<RoomControl>;
