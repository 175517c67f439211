using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>Tracks the GPU's render state: blending, depth, culling and scissor.</summary>
internal static class GpuState
{
    private const int ZERO = 0, ONE = 1, SOURCE_COLOR = 0x0300, SOURCE_ALPHA = 0x0302, REST_OF_SOURCE_ALPHA = 0x0303,
        SECOND_SOURCE_COLOR = 0x88F9;
    private const int ADD = 0x8006;

    private static Rect? s_Scissor;
    private static Blend? s_Blend;

    /// <summary>Discards the cached state.</summary>
    public static void Start()
    {
        s_Scissor = null;
        s_Blend = null;
        GpuProgram.Invalidate();
    }

    /// <summary>Applies the shader's render state. Front faces are wound clockwise.</summary>
    /// <param name="shader">What is drawn next.</param>
    public static void Apply(Shader shader)
    {
        if (shader.TestsDepth)
            Rlgl.EnableDepthTest();
        else
            Rlgl.DisableDepthTest();
        if (shader.WritesDepth)
            Rlgl.EnableDepthMask();
        else
            Rlgl.DisableDepthMask();
        OpenGl.SetDepthTest(OpenGl.LESS_OR_EQUAL);
        if (shader.IsTwoSided)
            Rlgl.DisableBackfaceCulling();
        else
            Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(shader.DrawsBackFaces ? 1 : 0);
        SetBlend(shader.Blend);
    }

    /// <summary>Applies the state for a see-through model, of which only what is nearest is seen: first its depth is drawn, then its surface.</summary>
    public static void ApplyGhost(bool isSeen)
    {
        Rlgl.ColorMask(isSeen, isSeen, isSeen, isSeen);
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);
        if (isSeen)
            Rlgl.DisableDepthMask();
        else
            Rlgl.EnableDepthMask();
        SetBlend(isSeen ? Blend.Veil : Blend.None);
    }

    /// <summary>Alpha accumulates where it is needed, so that a render texture can be composited over another.</summary>
    private static void SetBlend(Blend blend)
    {
        if (blend == s_Blend)
            return;
        s_Blend = blend;
        if (blend == Blend.None)
        {
            Rlgl.DisableColorBlend();
            return;
        }

        Rlgl.EnableColorBlend();
        (int source, int target) = blend switch
        {
            Blend.Add => (SOURCE_ALPHA, ONE),
            Blend.Multiply => (ZERO, SOURCE_COLOR),
            Blend.Over => (ONE, REST_OF_SOURCE_ALPHA),
            Blend.Glaze => (ONE, SECOND_SOURCE_COLOR),
            _ => (SOURCE_ALPHA, REST_OF_SOURCE_ALPHA),
        };
        (int sourceAlpha, int targetAlpha) = blend switch
        {
            Blend.Alpha or Blend.Over or Blend.Glaze => (ONE, REST_OF_SOURCE_ALPHA),
            _ => (ZERO, ONE),
        };
        Rlgl.SetBlendFactorsSeparate(source, target, sourceAlpha, targetAlpha, ADD, ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);

        // Raylib flushes its own batch here, which unbinds the program and the vertex array.
        GpuProgram.Invalidate();
    }

    /// <summary>Sets the scissor rectangle; null disables it.</summary>
    public static void Clip(Rect? area)
    {
        if (area == s_Scissor)
            return;
        s_Scissor = area;
        if (area is not { } rect)
        {
            Rlgl.DisableScissorTest();
            return;
        }

        int x = Maths.Round(rect.X), y = Maths.Round(rect.Y);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(x, y, Math.Max(Maths.Round(rect.Right) - x, 0), Math.Max(Maths.Round(rect.Top) - y, 0));
    }

    /// <summary>Offsets depth slightly, so that surfaces don't shadow themselves.</summary>
    public static void SetDepthBias(bool on)
    {
        if (on)
            OpenGl.Enable(OpenGl.POLYGON_OFFSET_FILL);
        else
            OpenGl.Disable(OpenGl.POLYGON_OFFSET_FILL);
        OpenGl.SetPolygonOffset(2, 3);
    }

    /// <param name="color">Null leaves the colour buffer as it is.</param>
    /// <param name="depth">Whether to clear the depth buffer.</param>
    public static void Clear(Color? color, bool depth = true)
    {
        Rlgl.EnableDepthMask();
        OpenGl.Clear(color, depth);
    }
}
