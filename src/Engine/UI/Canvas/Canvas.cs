namespace Ironvale.Engine;

/// <summary>
/// The root of a UI hierarchy, which is drawn in tree order. World x and y of its elements are screen pixels, except on a world-space
/// canvas.
/// </summary>
public sealed class Canvas : Behaviour, IUiComponent
{
    /// <summary>The usual double-click interval in seconds.</summary>
    private const float DOUBLE_CLICK = .3f;

    private static readonly List<Canvas> s_All = [];

    /// <summary>The active canvases, in the order they were enabled.</summary>
    internal static IReadOnlyList<Canvas> All => s_All;

    [Authored]
    public CanvasMode Mode { get; set; }

    /// <summary>Higher is drawn later. Applies to nested canvases only with <see cref="OverrideOrder"/>.</summary>
    [Authored]
    public int SortingOrder { get; set; }

    [Authored]
    public bool OverrideOrder { get; set; }

    /// <summary>
    /// Whether it is drawn behind all world-space canvases, such as a shade on which their elements lie. It needs <see cref="OverrideOrder"/> if it is
    /// nested.
    /// </summary>
    [Authored]
    public bool IsBehindWorld { get; set; }

    /// <summary>Distance of a camera's canvas from the camera, for effects between canvases.</summary>
    [Authored]
    public float PlaneDistance { get; set; } = 100;

    /// <summary>The camera that renders it. A canvas whose camera is disabled is not drawn.</summary>
    [Authored]
    public Camera? Camera { get; set; }

    /// <summary>Pixels per canvas unit. On a world-space canvas it only sets the resolution of text.</summary>
    public float ScaleFactor => Root.Get<CanvasScaler>()?.Factor ?? 1;

    /// <summary>The outermost canvas above this one, or itself.</summary>
    public Canvas Root => Object.GetHighest<Canvas>()!;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Whether it currently ignores clicks and keys; it still blocks the pointer.</summary>
    internal bool IsInputSuspended => Time.RealNow < SuspendedAt + DOUBLE_CLICK;

    internal double SuspendedAt { get; private set; } = double.MinValue;

    internal bool IsRoot => Transform.Parent?.Object.GetAbove<Canvas>() == null;

    /// <summary>Whether it is sorted on its own instead of being drawn with its parent.</summary>
    internal bool IsSeparate => IsRoot || OverrideOrder;

    /// <summary>False for a nested canvas whose root is disabled.</summary>
    internal bool IsVisible => Root is { Enabled: true } root && (root.Mode == CanvasMode.Overlay || root.Camera is not { } camera || camera.IsRunning);

    /// <summary>Ignores input briefly, so that the second half of a double click doesn't hit what the first opened or closed.</summary>
    public void SuspendInput() => SuspendedAt = Time.RealNow;

    protected internal override void WhenEnabled()
    {
        s_All.Add(this);
        Rect.OwnCanvas = this;
        Fit();
    }

    protected internal override void WhenDisabled()
    {
        s_All.Remove(this);
        Rect.OwnCanvas = null;
    }

    internal static void FitAll()
    {
        foreach (Canvas canvas in s_All)
            canvas.Fit();
    }

    /// <summary>Stretches a root canvas over the whole screen.</summary>
    private void Fit()
    {
        if (!IsRoot || Mode == CanvasMode.World)
            return;
        var pixels = new Vector2(Display.Width, Display.Height);
        float scale = ScaleFactor;
        Rect.Pivot = new Vector2(.5f);
        Rect.SizeDelta = pixels / scale;
        Rect.LocalScale = new Vector3(scale);
        Rect.AnchoredPosition3D = new Vector3(pixels / 2, Mode == CanvasMode.Camera ? PlaneDistance : 0);
    }

    internal Vector2 ToScreen(Vector3 point)
    {
        Vector3 pixel = Mode == CanvasMode.World && SeenBy is { } camera ? camera.ToScreen(point) : point;
        return new Vector2(pixel.X, pixel.Y);
    }

    internal Ray ScreenRay(Vector2 point) => Mode == CanvasMode.World && SeenBy is { } camera ? camera.ScreenRay(point) : PixelRay(point);

    internal static Ray PixelRay(Vector2 point) => new(new Vector3(point, -1), Vector3.UnitZ);

    internal Camera? SeenBy => Camera.Exists() ? Camera : Engine.Camera.Main;
}
