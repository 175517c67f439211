namespace Ironvale.Engine;

/// <summary>
/// Looks along its object's +z and draws what it sees, in the order of <see cref="Depth"/>. Points on screen are pixels
/// from the lower left corner; their z is the distance along the view.
/// </summary>
public sealed class Camera : Behaviour
{
    private const float DEGREES = 180 / MathF.PI;

    private static readonly List<Camera> s_All = [];

    /// <summary>What was set, or 0; only this goes to copies, which may draw into pictures of other shapes.</summary>
    [Authored]
    private float m_Aspect;

    /// <summary>The enabled ones, by depth.</summary>
    public static IReadOnlyList<Camera> All => s_All;

    /// <summary>The first enabled one that is marked so, or none.</summary>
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

    /// <summary>Degrees from the lower to the upper border.</summary>
    [Authored]
    public float Fov { get; set; } = 23;

    [Authored]
    public bool Orthographic { get; set; }

    /// <summary>For orthographic ones: metres from the middle to the upper border.</summary>
    [Authored]
    public float HalfHeight { get; set; } = 5;

    [Authored]
    public float Near { get; set; } = 1;

    [Authored]
    public float Far { get; set; } = 400;

    /// <summary>Width by height; that of the picture unless it is set. 0 gives it back.</summary>
    public float Aspect
    {
        get => m_Aspect > 0 ? m_Aspect : PixelSize.X / PixelSize.Y;
        set => m_Aspect = value;
    }

    /// <summary>Lower ones draw first.</summary>
    [Authored]
    public float Depth { get; set; }

    /// <summary>A bit for each layer it sees.</summary>
    [Authored]
    public int Mask { get; set; } = -1;

    [Authored]
    public CameraClear Clear { get; set; }

    [Authored]
    public Color Background { get; set; } = Color.Black;

    /// <summary>What the corners of its picture in the window fade to; opacity is how much. None by itself.</summary>
    [Authored]
    public Color Vignette { get; set; } = new(0, 0, 0, 0);

    /// <summary>None draws into the window.</summary>
    [Authored]
    public RenderTexture? Target { get; set; }

    /// <summary>Keeps the heading for which models were trimmed: faces it can't see are left out.</summary>
    [Authored]
    public bool SeesTrimmed { get; set; }

    /// <summary>Draws everything with this shader, or only what has a shader with the tag.</summary>
    public Shader? Replacement { get; private set; }

    public string ReplacementTag { get; private set; } = "";

    public Vector2 PixelSize => Target.Exists() ? new Vector2(Target.Width, Target.Height) : new Vector2(Display.Width, Display.Height);

    internal View View => View.From(Transform.Position, Transform.Forward, Transform.Up, Projection);

    private Matrix4x4 Projection => Orthographic
        ? Matrix4x4.CreateOrthographicLeftHanded(HalfHeight * 2 * Aspect, HalfHeight * 2, Near, Far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(Fov / DEGREES, Aspect, Near, Far);

    /// <summary>Half the size of what it sees at a distance.</summary>
    private Vector2 HalfSize(float distance)
    {
        float height = Orthographic ? HalfHeight : MathF.Tan(Fov / 2 / DEGREES) * distance;
        return new Vector2(height * Aspect, height);
    }

    public void Replace(Shader? shader, string tag = "") => (Replacement, ReplacementTag) = (shader, tag);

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

    /// <summary>False only when the whole box lies beyond one border of the picture.</summary>
    public bool Sees(Bounds box) => View.Sees(box);

    /// <summary>Draws into its target right away, enabled or not.</summary>
    public void RenderNow() => WorldRenderer.Draw(this);

    protected internal override void WhenEnabled()
    {
        int place = s_All.FindIndex(other => other.Depth > Depth);
        s_All.Insert(place < 0 ? s_All.Count : place, this);
    }

    protected internal override void WhenDisabled() => s_All.Remove(this);

    /// <summary>Depths may have changed; equal ones keep their order.</summary>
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
