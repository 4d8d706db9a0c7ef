using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Frames;
using Zelk.Graphics;
using Zelk.Graphics.Models;

namespace Zelk.Desktop.World;

/// <summary>Draws the models that a camera sees, with their shadows and the lines around them.</summary>
internal sealed class WorldDrawer
{
    private const int FrontFaces = 0, BackFaces = 1;

    // Thinner lines would break up.
    private const float LineInPixels = 1.7f;

    // Models just outside the picture may throw shadows into it.
    private const float ShadowReach = 3;

    private readonly WorldShader plain = new("model", "model");
    private readonly WorldShader shiny = new("model", "model", "SHINES");
    private readonly WorldShader fading = new("model", "model", "SHINES", "FADES");
    private readonly WorldShader outlines = new("model", "outline", "LINES");
    private readonly WorldShader casters = new("model", "shadow", "CASTS");
    private readonly ShadowMap shadows = new();
    private readonly RowTexture rows = new();
    private readonly ModelList seen = new();
    private DrawCost cost;

    private enum Pass { Shadow, Plain, Shiny, Fading, Outline }

    /// <summary>
    /// Draws what the camera sees, before anything flat. The target is bound and cleared; depth is tested and written. Whatever
    /// else is switched on is switched off again.
    /// </summary>
    /// <param name="camera">Who looks.</param>
    /// <param name="toClip">From the world into the picture; the world's left-handedness is dealt with in it.</param>
    /// <returns>What it took.</returns>
    public DrawCost Draw(Camera camera, in Matrix4x4 toClip)
    {
        seen.Collect(camera, ShadowReach);
        if (seen.Groups.Length == 0) return default;
        cost = default;
        var table = rows.Send(seen.Rows);
        var light = Light.Of(camera);
        var target = Rlgl.GetActiveFramebuffer();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableColorBlend();
        shadows.Begin(camera, light.Direction);
        Draw(Pass.Shadow, casters, table, shadows.ToMap);
        shadows.End();
        Rlgl.EnableFramebuffer(target);
        Rlgl.Viewport(0, 0, (int)camera.PixelSize.X, (int)camera.PixelSize.Y);

        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        // Figures first: what they cover of the ground is not painted.
        foreach (var (pass, shader) in (ReadOnlySpan<(Pass, WorldShader)>)[(Pass.Shiny, shiny), (Pass.Fading, fading), (Pass.Plain, plain)])
        {
            SetLight(shader, light, camera);
            Draw(pass, shader, table, toClip);
        }
        Rlgl.SetCullFace(FrontFaces);
        outlines.Use();
        outlines.Set("pixel", LineInPixels * 2 / (camera.ToPicture.M22 * camera.PixelSize.Y));
        Draw(Pass.Outline, outlines, table, toClip);
        Rlgl.SetCullFace(BackFaces);
        Rlgl.EnableColorBlend();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        return cost;
    }

    private void Draw(Pass pass, WorldShader shader, uint table, in Matrix4x4 toClip)
    {
        shader.Use();
        shader.Set("toClip", toClip);
        shader.SetTexture("rows", 1, table);
        foreach (var group in seen.Groups)
        {
            if (!IsIn(pass, group)) continue;
            var mesh = group.Rig[pass == Pass.Shadow ? Detail.Shadow : group.Detail];
            if (mesh.Indices.Length == 0) continue;
            shader.Set("span", new Vector3(group.FirstRow, group.RowsEach, RowTexture.Width));
            MeshBuffer.Of(mesh).Draw(group.Count);
            cost += new DrawCost(1, mesh.Vertices.Length * group.Count, mesh.Indices.Length / 3 * group.Count);
        }
    }

    private static bool IsIn(Pass pass, in ModelGroup group) => pass switch
    {
        Pass.Shadow => group.CastsShadow,
        Pass.Outline => group.HasOutline,
        Pass.Fading => group.Fades,
        Pass.Shiny => !group.Fades && group.Rig[group.Detail].Shines,
        _ => !group.Fades && !group.Rig[group.Detail].Shines,
    };

    private void SetLight(WorldShader shader, Light light, Camera camera)
    {
        shader.Use();
        shader.SetTexture("shadows", 2, shadows.Texture);
        shader.Set("toShadow", shadows.ToMap);
        shader.Set("eye", camera.Transform.Position);
        shader.Set("sunDirection", light.Direction);
        var sun = light.Color;
        shader.Set("sun", new Vector4(sun.R, sun.G, sun.B, 0) * light.Intensity + new Vector4(0, 0, 0, light.Shadow));
        shader.Set("sky", new Vector3(light.Sky.R, light.Sky.G, light.Sky.B));
        shader.Set("ground", new Vector3(light.Ground.R, light.Ground.G, light.Ground.B));
        shader.Set("time", Clock.Time);
    }
}
