using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.Devices;
using Zelk.Desktop.Drawing;
using Zelk.Frames;
using Zelk.Graphics;
using Zelk.Graphics.Models;

namespace Zelk.Desktop.World;

/// <summary>Draws the models that a camera sees, with their shadows.</summary>
internal sealed class WorldDrawer
{
    // Without a graphics card the other cores paint these while the first thread goes on.
    private const int CornersAtOnce = 20_000;

    private readonly WorldShader plain = new("model", "model");
    private readonly WorldShader shiny = new("model", "model", "SHINES");
    private readonly WorldShader rippling = new("model", "model", "SHINES", "RIPPLES");
    private readonly WorldShader fading = new("model", "model", "SHINES", "RIPPLES", "FADES");
    private readonly WorldShader casters = new("model", "shadow", "CASTS");
    private readonly ShadowMap shadows = new();
    private readonly RowTexture rows = new();
    private readonly ModelList seen = new();
    private DrawCost cost;
    private uint table;
    private int waiting;

    private enum Pass { Shadow, Plain, Shiny, Rippling, Fading }

    /// <summary>What was drawn last.</summary>
    public ModelList Seen => seen;

    /// <summary>Finds out what the camera sees, and draws its shadows. Comes before its picture is cleared, or all of that would be gone through twice.</summary>
    public void Prepare(Camera camera)
    {
        cost = default;
        seen.Collect(camera, Quality.HasShadows ? Light.Of(camera).Direction : null);
        if (seen.Groups.Length == 0) return;
        table = rows.Send(seen.Rows);
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
        if (!Quality.HasShadows)
        {
            shadows.Empty();
        }
        else
        {
            shadows.Begin(camera, Light.Of(camera).Direction);
            Draw(Pass.Shadow, casters, shadows.ToMap);
            shadows.End();
        }
        Rlgl.EnableColorBlend();
        StartPainting();
    }

    /// <summary>
    /// Draws what was found, before anything flat. The target is bound and cleared; depth is tested and written. Whatever
    /// else is switched on is switched off again.
    /// </summary>
    /// <param name="camera">Who looks.</param>
    /// <param name="toClip">From the world into the picture; the world's left-handedness is dealt with in it.</param>
    /// <returns>What it took, with the shadows.</returns>
    public DrawCost Draw(Camera camera, in Matrix4x4 toClip)
    {
        if (seen.Groups.Length == 0) return default;
        var light = Light.Of(camera);
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableColorBlend();
        // Figures first: what they cover of the ground is not painted.
        foreach (var (pass, shader) in (ReadOnlySpan<(Pass, WorldShader)>)[(Pass.Shiny, shiny), (Pass.Fading, fading), (Pass.Plain, plain), (Pass.Rippling, rippling)])
        {
            if (!Has(pass)) continue;
            SetLight(shader, light, camera);
            Draw(pass, shader, toClip);
        }
        Rlgl.EnableColorBlend();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        return cost;
    }

    private void Draw(Pass pass, WorldShader shader, in Matrix4x4 toClip)
    {
        shader.Use();
        shader.Set("toClip", toClip);
        shader.SetTexture("rows", 1, table);
        foreach (var group in seen.Groups)
        {
            if (!IsIn(pass, group)) continue;
            var mesh = group.Rig[pass == Pass.Shadow ? Detail.Shadow : group.Detail];
            if (mesh.Indices.Length == 0) continue;
            shader.Set("span", new Vector3(group.FirstRow, group.RowsEach, RowTexture.WidthPower));
            var count = pass == Pass.Shadow ? group.CasterCount : group.Count;
            MeshBuffer.Of(mesh).Draw(count);
            waiting += mesh.Vertices.Length * count;
            if (waiting > CornersAtOnce) StartPainting();
            cost += new DrawCost(1, mesh.Vertices.Length * count, mesh.Indices.Length / 3 * count);
        }
    }

    private bool Has(Pass pass)
    {
        foreach (var group in seen.Groups)
            if (IsIn(pass, group))
                return true;
        return false;
    }

    private void StartPainting()
    {
        // A card begins by itself, and would have to be waited for.
        if (!GraphicsCard.IsThere) GraphicsQueue.Start();
        waiting = 0;
    }

    private static bool IsIn(Pass pass, in ModelGroup group) => pass switch
    {
        Pass.Shadow => group.CastsShadow,
        _ when group.Count == 0 => false,
        _ when group.Fades => pass == Pass.Fading,
        _ => pass == (group.Rig[group.Detail] is var mesh && mesh.Ripples ? Pass.Rippling : mesh.Shines ? Pass.Shiny : Pass.Plain),
    };

    private void SetLight(WorldShader shader, Light light, Camera camera)
    {
        shader.Use();
        shader.SetTexture("shadows", 2, shadows.Texture);
        shader.Set("toShadow", shadows.ToMap);
        shader.Set("pixel", 2 / (camera.ToPicture.M22 * camera.PixelSize.Y));
        shader.Set("eye", camera.Transform.Position);
        shader.Set("sunDirection", light.Direction);
        var sun = light.Color;
        shader.Set("sun", new Vector4(sun.R, sun.G, sun.B, 0) * light.Intensity + new Vector4(0, 0, 0, light.Shadow));
        shader.Set("sky", new Vector3(light.Sky.R, light.Sky.G, light.Sky.B));
        shader.Set("ground", new Vector3(light.Ground.R, light.Ground.G, light.Ground.B));
        shader.Set("time", Clock.Time);
    }
}
