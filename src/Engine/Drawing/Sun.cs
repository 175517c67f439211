using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>
/// Casts shadows along its object's +z axis onto a square of ground around it. Static casters use a sharp map that is redrawn only when
/// they change; moving ones use two small maps in turn, each drawn over two frames.
/// </summary>
public sealed class Sun : Behaviour
{
    private const float HEIGHT = 70;

    /// <summary>Width and height of the static map for each sample in a row of a pixel; from near, more samples would show its texels.</summary>
    private const int MAP = 2048;

    /// <summary>Texels of the moving map over which the edges of its shadows fade to either side, if the GPU has reserves.</summary>
    private const float SPREAD = 1.1f;

    private static readonly List<Sun> s_Enabled = [];
    private static readonly int s_StaticMap = Shader.Property("_SunStaticMap");
    private static readonly int s_MovingMap = Shader.Property("_SunMovingMap");
    private static readonly int s_Matrix = Shader.Property("_SunMatrix");
    private static readonly int s_Spread = Shader.Property("_SunSpread");

    /// <summary>Set while the edges of moving shadows are soft, so that shaders can have a cheaper variant for hard ones.</summary>
    private static readonly int s_SoftMap = Shader.Property("_SunSoftMap");

    /// <summary>Maps −1…1 to 0…1.</summary>
    private static readonly Matrix4x4 s_ToTexture = Matrix4x4.CreateScale(.5f) * Matrix4x4.CreateTranslation(.5f, .5f, .5f);

    private RenderTexture? m_Static, m_Moving, m_NextMoving;

    /// <summary>The boxes that hold the shadows in <see cref="m_Moving"/> and <see cref="m_NextMoving"/>.</summary>
    private List<Bounds> m_Shaded = [], m_NextShaded = [];
    private bool m_IsHalfDrawn;
    private long m_StaticHash;
    private int m_Age, m_MovingAge;

    /// <summary>The most recently enabled sun; if null, there are no shadows.</summary>
    public static Sun? Current => s_Enabled.Count > 0 ? s_Enabled[^1] : null;

    /// <summary>Width of the shadowed area in metres, as seen from the sun.</summary>
    [Authored]
    public float Width { get; set; } = 66;

    /// <summary>Draws the moving shadows anew for each frame; for stages with few casters, which the camera sees closely.</summary>
    [Authored]
    public bool IsPrompt { get; set; }

    /// <summary>Raised before the static shadow map is redrawn, which then keeps the shadows of whatever is drawn off its place for a moment.</summary>
    public event Action? StaticShadowsChanging;

    /// <summary>Raised after the static shadow map has been redrawn.</summary>
    public event Action? StaticShadowsChanged;

    private View View => View.From(
        Transform.Position - Transform.Forward * HEIGHT,
        Transform.Forward,
        Transform.Up,
        Matrix4x4.CreateOrthographicLeftHanded(Width, Width, 1, HEIGHT * 2));

    protected internal override void WhenEnabled() => s_Enabled.Add(this);

    protected internal override void WhenDisabled()
    {
        bool wasCurrent = Current == this;
        s_Enabled.Remove(this);
        if (!wasCurrent)
            return;
        Shader.Globals.Set(s_StaticMap, (Texture?)null);
        Shader.Globals.Set(s_MovingMap, (Texture?)null);
        Shader.Globals.Set(s_SoftMap, (Texture?)null);
    }

    protected override void Release()
    {
        World.DestroyNow(m_Static);
        World.DestroyNow(m_Moving);
        World.DestroyNow(m_NextMoving);
    }

    /// <summary>Redraws one of the shadow maps immediately.</summary>
    /// <param name="isStatic">True for the static map, false for the moving one.</param>
    public void DrawNow(bool isStatic)
    {
        if (!Window.IsOpen)
            return;
        if (isStatic)
            DrawStatic();
        else
            DrawMoving();
        SetShaderGlobals();
    }

    /// <summary>Call before the world is drawn.</summary>
    internal void Draw()
    {
        if (Graphics.MovingShadows && (IsPrompt || m_MovingAge != Window.Generation))
            DrawMoving();
        bool isChanged = m_StaticHash != Stamp() || m_Age != Window.Generation;
        if (isChanged)
            DrawStatic();
        SetShaderGlobals();
        if (isChanged)
            StaticShadowsChanged?.Invoke();
    }

    /// <summary>Continues with the moving shadows of the next frames.</summary>
    internal void DrawNext()
    {
        if (Graphics.MovingShadows && !IsPrompt && m_MovingAge == Window.Generation)
            DrawMovingHalf();
    }

    /// <summary>Call while the world isn't drawn, or its next frames would show the shadows of where everything was before.</summary>
    internal void ForgetMoving() => m_MovingAge = 0;

    /// <summary>Whether the shadow of something that moves may fall into a box.</summary>
    internal bool IsShading(in Bounds box)
    {
        if (!Graphics.MovingShadows)
            return false;
        foreach (ref readonly Bounds shaded in CollectionsMarshal.AsSpan(m_Shaded))
        {
            if (shaded.Touches(box))
                return true;
        }

        return false;
    }

    private static void Clear(RenderTexture map)
    {
        Graphics.SetTarget(map);
        GpuState.Clear(null);
    }

    private long Stamp() => (WorldRenderer.StaticShadowHash() * 31 + Transform.Version) * 31 + Graphics.Supersampling;

    private void DrawStatic()
    {
        StaticShadowsChanging?.Invoke();
        m_StaticHash = Stamp();
        m_Age = Window.Generation;
        int size = MAP * Graphics.Supersampling;
        m_Static ??= new RenderTexture(size, size, TextureFormat.Depth, name: "Static shadows");
        m_Static.Resize(size, size);
        Clear(m_Static);
        WorldRenderer.DrawDepth(View, m_Static, isStatic: true);
    }

    private void DrawMoving()
    {
        m_MovingAge = Window.Generation;
        m_IsHalfDrawn = false;
        DrawMovingHalf();
        DrawMovingHalf();
    }

    /// <summary>The shaders get a map only when both halves of the casters are in it.</summary>
    private void DrawMovingHalf()
    {
        int size = Graphics.MovingShadowSize * Graphics.Supersampling;
        m_NextMoving ??= new RenderTexture(size, size, TextureFormat.Depth, name: "Moving shadows");
        if (!m_IsHalfDrawn)
        {
            m_NextMoving.Resize(size, size);
            Clear(m_NextMoving);
            m_NextShaded.Clear();
        }

        WorldRenderer.DrawDepth(View, m_NextMoving, isStatic: false, m_IsHalfDrawn ? Graphics.LateCasterMask : ~Graphics.LateCasterMask, m_NextShaded);
        if (m_IsHalfDrawn)
            (m_Moving, m_NextMoving, m_Shaded, m_NextShaded) = (m_NextMoving, m_Moving, m_NextShaded, m_Shaded);
        m_IsHalfDrawn = !m_IsHalfDrawn;
    }

    private void SetShaderGlobals()
    {
        Shader.Globals.Set(s_Matrix, View.Matrix * s_ToTexture);
        Shader.Globals.Set(s_StaticMap, m_Static);
        Shader.Globals.Set(s_MovingMap, Graphics.MovingShadows ? m_Moving : null);
        RenderTexture? soft = Graphics.Supersampling > 1 && Graphics.MovingShadows ? m_Moving : null;
        Shader.Globals.Set(s_SoftMap, soft);
        Shader.Globals.Set(s_Spread, new Vector4(soft != null ? SPREAD / soft.Width : 0));
    }
}
