namespace GameFramework;

/// <summary>A button that a feature brings into the lobby.</summary>
/// <param name="Row">Where it stands: "features" on the left, "offers" on the right. Neither lower corner has room for a third.</param>
/// <param name="Template">The button, a <c>LobbyEntry</c>.</param>
/// <param name="Badge">Its badge, and that of all that lies behind it.</param>
/// <param name="Open">What a tap does.</param>
/// <param name="Module">What must be open before it shows; none for what always is.</param>
internal sealed record LobbyDoor(string Row, string Template, string Badge, Action Open, ModuleName Module);
