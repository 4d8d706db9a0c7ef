using System.Numerics;
using Raylib_cs;
using Zelk.Desktop.Drawing;
using Zelk.Frames;
using Zelk.Graphics;
using Zelk.Graphics.Models;

namespace Zelk.Desktop.World;

/// <summary>Draws what a camera sees of the world: shadows, models, the lines around them, and flat things in their order.</summary>
internal sealed class WorldDrawer(FlatDrawer flat)
{
    private const int FrontFaces = 0, BackFaces = 1;

    // Models just outside the picture may throw shadows into it.
    private const float ShadowReach = 3;

    private readonly WorldShader models = new("model", "model");
    private readonly WorldShader outlines = new("model", "outline");
    private readonly WorldShader casters = new("model", "shadow");
    private readonly ShadowMap shadows = new();
    private readonly RowTexture rows = new();
    private readonly ModelList seen = new();
    private readonly FlatOrder flats = new();

    /// <param name="camera">Who looks.</param>
    /// <param name="aim">Points the drawing at the camera's picture.</param>
    public void Draw(Camera camera, Action<Camera> aim)
    {
        seen.Collect(camera, ShadowReach);
        var toClip = camera.ToView * camera.ToPicture;
        if (seen.Groups.Length > 0)
        {
            Rlgl.DrawRenderBatchActive();
            var table = rows.Send(seen.Rows);
            var light = Light.Current;
            Rlgl.DisableBackfaceCulling();
            shadows.Begin(camera, light.Direction);
            casters.Use();
            Draw(casters, table, shadows.ToMap, 0, false);
            shadows.End();
            aim(camera);
            Rlgl.EnableDepthTest();
            Rlgl.EnableDepthMask();
            Rlgl.EnableBackfaceCulling();
            Rlgl.DisableColorBlend();
            models.Use();
            SetLight(light, camera);
            Draw(models, table, toClip, 0, false);
            // The far side of a slightly larger model shows around it.
            Rlgl.SetCullFace(FrontFaces);
            outlines.Use();
            Draw(outlines, table, toClip, 1, true);
            Rlgl.SetCullFace(BackFaces);
            Rlgl.EnableColorBlend();
            Rlgl.DisableVertexArray();
            Rlgl.DisableShader();
        }
        else aim(camera);
        Rlgl.EnableDepthTest();
        flat.Draw(flats.Draw(camera), toClip, null);
        Rlgl.DisableDepthTest();
    }

    private void Draw(WorldShader shader, uint table, in Matrix4x4 toClip, float outline, bool onlyOutlined)
    {
        shader.Set("toClip", toClip);
        shader.SetTexture("rows", 1, table);
        shader.Set("outline", outline);
        foreach (var group in seen.Groups)
        {
            if (group.Rig.Mesh.Indices.Length == 0 || onlyOutlined && !group.HasOutline) continue;
            shader.Set("span", new Vector3(group.FirstRow, group.RowsEach, RowTexture.Width));
            MeshBuffer.Of(group.Rig.Mesh).Draw(group.Count);
            flat.DrawCalls++;
        }
    }

    private void SetLight(Light light, Camera camera)
    {
        models.SetTexture("shadows", 2, shadows.Texture);
        models.Set("toShadow", shadows.ToMap);
        models.Set("eye", camera.Transform.Position);
        models.Set("sunDirection", light.Direction);
        var sun = light.Color;
        models.Set("sun", new Vector4(sun.R, sun.G, sun.B, 0) * light.Intensity + new Vector4(0, 0, 0, light.Shadow));
        models.Set("sky", new Vector3(light.Sky.R, light.Sky.G, light.Sky.B));
        models.Set("ground", new Vector3(light.Ground.R, light.Ground.G, light.Ground.B));
        models.Set("time", Clock.Time);
    }
}
