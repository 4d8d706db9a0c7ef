using Zelk.Animation;

namespace GameFramework;

/// <summary>A drawn curve, as the design tables hand it out.</summary>
public sealed class TableCurve : ICurve
{
    private readonly Curve curve;

    private TableCurve(Curve curve) => this.curve = curve;

    /// <returns>None when there is no such curve.</returns>
    public static TableCurve? Load(string assetName) =>
        AssetSystem.Load<AnimationCurveAsset>(assetName) is { } asset ? new(asset.animationCurve) : null;

    public float Evaluate(float time) => curve.Evaluate(time);
}
