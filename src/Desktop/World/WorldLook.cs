using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Text;
using Zelk.Graphics.Models;

namespace Zelk.Desktop.World;

/// <summary>
/// The look of the world in numbers. The shaders find them under the same names, and so does who paints without a graphics card;
/// what is done with them stands in content/shaders and in Painting, and a test draws a room both ways.
/// </summary>
internal static class WorldLook
{
    /// <summary>How far the sun's light creeps around edges, as on soft toys.</summary>
    public const float SunCreep = 0.15f;

    /// <summary>How much of the sky's and the ground's light gets into the narrowest corner.</summary>
    public const float CornerLight = 0.35f;

    /// <summary>Where little light gets in, colours grow deep instead of grey.</summary>
    public const float CornerColor = 0.25f;

    /// <summary>Of what faces away from the eye; half of it and more from above.</summary>
    public const float EdgeLight = 0.22f, EdgeLightAside = 0.4f;

    public const float GlowLight = 1.35f;

    /// <summary>The light's spot on what shines: its sharpness on dull and on polished things, and its strength.</summary>
    public const float DullSpot = 12, PolishedSpot = 60, SpotLight = 0.9f;

    /// <summary>What shines more than this is metal, whose spots have its own colour.</summary>
    public const float LeastMetal = 0.9f;

    /// <summary>Waves run over the water one upon the other: how closely each follows the next in a unit, and how fast they are.</summary>
    public static readonly Vector4 Waves = new(2.73f, 2.21f, 3.77f, 1.69f), WaveSpeeds = new(0.9f, 0.6f, -0.8f, 0);

    /// <summary>How high on the waves the foam begins, and where it is whitest.</summary>
    public const float LeastFoam = 1.15f, MostFoam = 1.5f;

    /// <summary>How much foam covers the water, and how brightly it shines by itself.</summary>
    public const float FoamCover = 0.55f, FoamLight = 0.4f;

    public static readonly Vector3 FoamColor = new(0.75f, 0.95f, 1);

    /// <summary>How soon something throws a shadow on what lies below it: depths are told apart by this power of two.</summary>
    public const float ShadowPower = 125;

    /// <summary>How far above itself a surface asks for the light, or it would lie in its own shadow.</summary>
    public const float ShadowLift = 0.03f;

    /// <summary>The share of light that counts as none.</summary>
    public const float LeastLight = 0.25f;

    /// <summary>Shares of a point of the shadow map, of those beside it, and of the next ones.</summary>
    public const float BlurMiddle = 0.36f, BlurNear = 0.1f, BlurFar = 0.22f;

    /// <summary>Lines have a deep shade of the paint, lighter while the model flashes, on top of ink: softer than black.</summary>
    public const float LineShade = 0.17f, FlashedLineShade = 0.6f;

    public static readonly Vector3 LineInk = new(0.07f, 0.03f, 0.12f);

    /// <summary>In pixels.</summary>
    public const float ThinnestLine = ModelList.ThinnestLine;

    /// <summary>Nearer things get a line before what lies this much farther, in units.</summary>
    public const float LeastStep = 0.12f;

    /// <summary>How bright each colour looks.</summary>
    public static readonly Vector3 Brightness = new(0.3f, 0.59f, 0.11f);

    /// <summary>Edges are smoothed where the light changes by so much, or by this share of it.</summary>
    public const float LeastContrast = 0.05f, LeastContrastShare = 0.12f;

    /// <summary>Along an edge the light hardly changes: so little counts as that, or this share of the contrast.</summary>
    public const float LeastSlope = 0.06f, LeastSlopeShare = 0.25f;

    /// <summary>How far along an edge colours are mixed, in pixels.</summary>
    public const float MixReach = 1.25f;

    /// <summary>How much light the picture loses towards its corners, which draws the eye to the middle.</summary>
    public const float DarkCorners = 0.3f;

    /// <summary>All of it in the shaders' language.</summary>
    public static string ForShaders { get; } = Write();

    private static string Write()
    {
        var text = new StringBuilder();
        foreach (var field in typeof(WorldLook).GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            var (type, numbers) = field.GetValue(null) switch
            {
                Vector4 v => ("vec4", [v.X, v.Y, v.Z, v.W]),
                Vector3 v => ("vec3", [v.X, v.Y, v.Z]),
                var number => ("float", (float[])[(float)number!]),
            };
            text.Append($"const {type} {field.Name} = {type}({string.Join(", ", numbers.Select(static number => number.ToString("0.0###", CultureInfo.InvariantCulture)))});\n");
        }
        return text.ToString();
    }
}
