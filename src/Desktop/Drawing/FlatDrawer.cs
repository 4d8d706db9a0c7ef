using System.Numerics;
using System.Runtime.CompilerServices;
using Raylib_cs;
using Zelk.Graphics;
using Zelk.Maths;

namespace Zelk.Desktop.Drawing;

/// <summary>Draws lists of flat things as they stand, each in one pass.</summary>
internal sealed class FlatDrawer(EffectStore effects)
{
    private readonly ConditionalWeakTable<DrawList, CardVertices> known = [];
    private Vertex[] staging = new Vertex[4096];

    /// <summary>Since the frame began, for those who measure.</summary>
    public int DrawCalls { get; set; }

    /// <param name="list">What is drawn.</param>
    /// <param name="toClip">From the list's space to the picture's, -1 to 1.</param>
    /// <param name="toPixels">Turns a clip of the list into pixels from the lower left; none when the list has no clips.</param>
    public void Draw(DrawList list, in Matrix4x4 toClip, Func<Rect, Rect>? toPixels)
    {
        if (list.Commands.IsEmpty) return;
        // A change of blending lets go of whatever is bound: it comes first.
        Rlgl.SetBlendMode(Raylib_cs.BlendMode.AlphaPremultiply);
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.ActiveTextureSlot(0);
        known.GetValue(list, static _ => new CardVertices()).Use(list, ref staging);
        effects.Begin(toClip);
        Clip? clip = null;
        SoftWindow? soft = null;
        foreach (var command in list.Commands)
        {
            if (command.Clip != clip)
            {
                clip = command.Clip;
                soft = SetClip(clip, toPixels);
            }
            var picture = CardTexture.Of(command.Texture);
            effects.Use(command.Material, command.Texture is RenderTexture, soft);
            Rlgl.EnableTexture(picture);
            Rlgl.DrawVertexArray(command.FirstIndex, command.IndexCount);
            DrawCalls++;
        }
        if (clip != null) Rlgl.DisableScissorTest();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.DisableVertexArray();
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
    }

    /// <returns>How the window's edges fade, if any does.</returns>
    private static SoftWindow? SetClip(Clip? clip, Func<Rect, Rect>? toPixels)
    {
        if (clip is not { Window: var window, Fade: var fade } || toPixels == null)
        {
            Rlgl.DisableScissorTest();
            return null;
        }
        var pixels = toPixels(window);
        var (left, bottom) = ((int)MathF.Round(pixels.Min.X), (int)MathF.Round(pixels.Min.Y));
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, Math.Max(0, (int)MathF.Round(pixels.Max.X) - left), Math.Max(0, (int)MathF.Round(pixels.Max.Y) - bottom));
        if (fade == default || window.Width <= 0) return null;
        return new(new(pixels.Min, pixels.Max.X, pixels.Max.Y), new Vector4(fade.X, fade.W, fade.Z, fade.Y) * (pixels.Width / window.Width));
    }
}
