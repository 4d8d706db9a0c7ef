using Zelk.Graphics.Flats;

namespace GameFramework;

/// <summary>Stands on each piece of ground and knows how large it is.</summary>
public sealed class MowGround : Component
{
    /// <summary>Also right for a template, which has never been created.</summary>
    public Vector2 GetGroundSize() => GetComponent<WorldSprite>() switch
    {
        null => default,
        { Mode: SpriteMode.Simple, Sprite: var sprite } => sprite?.Size / WorldSprite.UnitsPerMeter ?? default,
        var drawn => drawn.DrawSize,
    };
}
