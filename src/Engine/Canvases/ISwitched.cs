namespace Zelk.Canvases;

/// <summary>Something that can be off. What is below it is drawn in grey then, up to the next such thing.</summary>
internal interface ISwitched
{
    bool LooksOff { get; }
}
