namespace GameFramework;

/// <summary>List helpers.</summary>
public static partial class GameTools
{
    /// <summary>Shuffles in place, each place in turn drawing a new one.</summary>
    public static void RandomSort<T>(List<T> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            var item = list[i];
            list.RemoveAt(i);
            list.Insert(GameLogic.Random(0, list.Count), item);
        }
    }
}
