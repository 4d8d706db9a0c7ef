namespace GameFramework;

/// <summary>The places on a figure that effects hang on.</summary>
public interface IMountPoints
{
    /// <summary>The model's root, on the ground.</summary>
    Transform entityObject { get; }

    Transform bodyCenter { get; }

    Transform headTop { get; }
}
