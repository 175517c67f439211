namespace Ironvale.Engine;

/// <summary>
/// Renders the scene along its object's +z axis; cameras draw in order of <see cref="Depth"/>. Screen points are in pixels from the lower
/// left corner, with z as the distance along the view direction.
/// </summary>
public sealed class Camera : Behaviour
{
    private const float DEGREES = 180 / MathF.PI;

    private static readonly List<Camera> s_All = [];

    /// <summary>The explicit aspect ratio, or 0. Only this is copied, since a copy may render to a target of another shape.</summary>
    [Authored]
    private float m_Aspect;

    /// <summary>The enabled cameras, sorted by depth.</summary>
    public static IReadOnlyList<Camera> All => s_All;

    /// <summary>Whether one of them draws over the whole window.</summary>
    internal static bool IsWindowCovered => s_All.Exists(static camera => camera.Clear == CameraClear.Color && !camera.Target.Exists());

    /// <summary>The first enabled camera marked as main, or null.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (Camera camera in s_All)
            {
                if (camera.IsMain)
                    return camera;
            }

            return null;
        }
    }

    [Authored]
    public bool IsMain { get; set; }

    /// <summary>Vertical field of view in degrees.</summary>
    [Authored]
    public float Fov { get; set; } = 23;

    [Authored]
    public bool Orthographic { get; set; }

    /// <summary>Half the height of an orthographic view, in metres.</summary>
    [Authored]
    public float HalfHeight { get; set; } = 5;

    [Authored]
    public float Near { get; set; } = 1;

    [Authored]
    public float Far { get; set; } = 400;

    /// <summary>Width divided by height. Follows the target unless set; 0 restores that.</summary>
    public float Aspect
    {
        get => m_Aspect > 0 ? m_Aspect : PixelSize.X / PixelSize.Y;
        set => m_Aspect = value;
    }

    /// <summary>Cameras with a lower depth draw first.</summary>
    [Authored]
    public float Depth { get; set; }

    /// <summary>One bit per visible layer.</summary>
    [Authored]
    public int Mask { get; set; } = -1;

    /// <summary>A paused camera renders no objects, but its image passes still run.</summary>
    public bool IsPaused { get; set; }

    [Authored]
    public CameraClear Clear { get; set; }

    [Authored]
    public Color Background { get; set; } = Color.Black;

    /// <summary>The colour that the corners of the window fade to; alpha is the strength. Off by default.</summary>
    [Authored]
    public Color Vignette { get; set; } = new(0, 0, 0, 0);

    /// <summary>Null renders to the window.</summary>
    [Authored]
    public RenderTexture? Target { get; set; }

    /// <summary>Set if the camera keeps the direction that models were trimmed for, so that faces it can't see are skipped.</summary>
    [Authored]
    public bool SeesTrimmed { get; set; }

    /// <summary>A shader that replaces all others, or only those with the replacement tag.</summary>
    public Shader? Replacement { get; private set; }

    public string ReplacementTag { get; private set; } = "";

    public Vector2 PixelSize => Target.Exists() ? new Vector2(Target.Width, Target.Height) : new Vector2(Display.Width, Display.Height);

    /// <summary>The <see cref="Mask"/>, or 0 while paused.</summary>
    internal int ActiveMask => IsPaused ? 0 : Mask;

    internal View View => View.From(Transform.Position, Transform.Forward, Transform.Up, Projection);

    private Matrix4x4 Projection => Orthographic
        ? Matrix4x4.CreateOrthographicLeftHanded(HalfHeight * 2 * Aspect, HalfHeight * 2, Near, Far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(Fov / DEGREES, Aspect, Near, Far);

    /// <summary>Returns half the size of the view at a distance.</summary>
    private Vector2 HalfSize(float distance)
    {
        float height = Orthographic ? HalfHeight : MathF.Tan(Fov / 2 / DEGREES) * distance;
        return new Vector2(height * Aspect, height);
    }

    public void Replace(Shader? shader, string tag = "")
    {
        Replacement = shader;
        ReplacementTag = tag;
    }

    public Vector3 ToScreen(Vector3 world)
    {
        Vector3 way = world - Transform.Position;
        float distance = Vector3.Dot(way, Transform.Forward);
        Vector2 place = new Vector2(Vector3.Dot(way, Transform.Right), Vector3.Dot(way, Transform.Up)) / HalfSize(distance);
        return new Vector3((place + Vector2.One) / 2 * PixelSize, distance);
    }

    public Vector3 ToWorld(Vector3 screen)
    {
        Vector2 place = (new Vector2(screen.X, screen.Y) / PixelSize * 2 - Vector2.One) * HalfSize(screen.Z);
        return Transform.Position + Transform.Right * place.X + Transform.Up * place.Y + Transform.Forward * screen.Z;
    }

    public Ray ScreenRay(Vector2 screen)
    {
        Vector3 near = ToWorld(new Vector3(screen, Near)), far = ToWorld(new Vector3(screen, Near + 1));
        return new Ray(near, Vector3.Normalize(far - near));
    }

    /// <param name="share">From (0, 0) in the lower left corner to (1, 1).</param>
    public Ray ViewportRay(Vector2 share) => ScreenRay(share * PixelSize);

    /// <summary>False only if the box is entirely outside one plane of the frustum.</summary>
    public bool Sees(Bounds box) => View.Sees(box);

    /// <summary>Renders to the target immediately, even if disabled.</summary>
    public void RenderNow() => WorldRenderer.Draw(this);

    protected internal override void WhenEnabled()
    {
        int place = s_All.FindIndex(other => other.Depth > Depth);
        s_All.Insert(place < 0 ? s_All.Count : place, this);
    }

    protected internal override void WhenDisabled() => s_All.Remove(this);

    /// <summary>A stable sort by depth, which may have changed.</summary>
    internal static void Sort()
    {
        for (int i = 1; i < s_All.Count; i++)
        {
            for (int j = i; j > 0 && s_All[j].Depth < s_All[j - 1].Depth; j--)
                (s_All[j], s_All[j - 1]) = (s_All[j - 1], s_All[j]);
        }
    }

    internal static void Reset() => s_All.Clear();
}
