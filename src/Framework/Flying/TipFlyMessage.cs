using Zelk.Graphics;

namespace GameFramework;

/// <summary>One icon's flight. Its points lie on the tips canvas.</summary>
public sealed class TipFlyMessage
{
    /// <summary>The item.</summary>
    public int id;

    public Vector3 startPos;
    public Vector3 endPos;
    public Sprite? sprite;

    /// <summary>How many icons fly together: many scatter wider.</summary>
    public int tipFlyCount;

    public float startScale;
    public float endScale;

    /// <summary>On arrival, when the counter may go up.</summary>
    public Action<TipFlyMessage>? callback;

    /// <summary>The amount this icon stands for.</summary>
    public int count;

    /// <summary>Seconds before it shows.</summary>
    public float delayTime;

    /// <summary>Takes a little longer by chance.</summary>
    public bool isBurstEffect;
}
