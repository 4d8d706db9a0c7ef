/*
 * Writes the room maps that differ from what their layouts give now and leaves the others
 * untouched, so an unchanged recipe changes no files.
 */
namespace Zelk.Content.Rooms;

/// <summary>Draws the rooms that are made from layouts.</summary>
public sealed class RoomsTask : IContentTask
{
    public string Verb => "rooms";

    public string Summary => "Rooms' maps from tools/Content/Rooms";

    public int Order => 12;

    public bool Run(ContentFolder content)
    {
        var maps = RoomMaps.Describe(content);
        foreach (var stale in RoomMaps.Stale(content).ToList())
            File.WriteAllText(content.PathOf("maps", "rooms", stale), maps[stale]);
        Console.WriteLine($"  {maps.Count} rooms");
        return true;
    }
}
