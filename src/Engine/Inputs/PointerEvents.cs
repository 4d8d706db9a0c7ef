namespace Zelk.Inputs;

/// <summary>Turns what the window reported into events on objects, once a frame.</summary>
internal static class PointerEvents
{
    public static void Process() { }
}
