using Zelk.Assets;

namespace Zelk.Sounds;

/// <summary>A sound from a file: wav, ogg or mp3.</summary>
/// <param name="name">The asset's name.</param>
/// <param name="file">The encoded content; its first bytes tell the kind.</param>
public sealed class AudioClip(string name, byte[] file)
{
    public string Name { get; } = name;

    public byte[] File { get; } = file;

    /// <summary>In seconds, read from the file without decoding it.</summary>
    public float Length { get; } = ClipLength.Measure(file);

    /// <summary>What the sound output keeps for this clip; it goes with the clip.</summary>
    public IDisposable? Handle { get; set; }

    internal static AudioClip Read(AssetPlace place) => new(place.Name, place.Bytes);
}
