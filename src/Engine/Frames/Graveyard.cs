using Zelk.Objects;

namespace Zelk.Frames;

/// <summary>Components destroyed during a frame; their last callback comes at its end.</summary>
internal static class Graveyard
{
    private static readonly List<Component> Dead = [];

    public static void Add(Component component) => Dead.Add(component);

    public static void Bury()
    {
        for (var i = 0; i < Dead.Count; i++)
            Dead[i].Bury();
        Dead.Clear();
    }
}
