using System.Diagnostics.CodeAnalysis;

namespace Zelk.Objects;

/// <summary>Anything of the engine that can be destroyed while somebody still holds a reference to it.</summary>
public interface ILiving
{
    bool IsDestroyed { get; }
}

public static class LivingExtensions
{
    /// <summary>The one test for presence: false for null and for everything destroyed, from the destroying call on.</summary>
    public static bool IsAlive([NotNullWhen(true)] this ILiving? living) => living is { IsDestroyed: false };

    /// <summary>The object itself, or null once it was destroyed; for use with <c>?.</c> and <c>??</c>.</summary>
    public static T? OrNull<T>(this T? living) where T : class, ILiving => living.IsAlive() ? living : null;
}
