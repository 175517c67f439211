namespace Ironvale.Game;

/// <summary>Covers the screen with four rectangles that leave a hole around a UI element or a world object.</summary>
public abstract class TutorialScreenSquare : TutorialCanvas
{
    /// <summary>Anchored at the centre of the canvas, like the other three.</summary>
    [Authored] private Image m_TopImage = null!;
    [Authored] private Image m_BottomImage = null!;
    [Authored] private Image m_LeftImage = null!;
    [Authored] private Image m_RightImage = null!;

    /// <summary>Covers the whole screen.</summary>
    [Authored] private Image m_BlockAll = null!;
    [Authored] private bool m_DebugShowBlockers;
    [Authored] private Color m_DefaultColor = new(0, 0, 0, 0.68f);

    private RectTransform? m_UITarget;
    private Transform? m_WorldTarget;

    /// <summary>Half the width of the world target's footprint, and its height.</summary>
    private Vector2 m_WorldExtents;

    protected Image AllImage => m_BlockAll;

    private Image[] Blockers => field ??= [m_TopImage, m_BottomImage, m_LeftImage, m_RightImage];

    public bool HasTarget() => IsShown(m_UITarget) || (IsShown(m_WorldTarget) && BraskUtil.GetMainCamera() != null);

    /// <summary>The target's rectangle in pixels. Call it only while there is a target.</summary>
    public Rect GetScreenRect()
    {
        if (m_UITarget.Exists())
            return GetRectAtRest(m_UITarget, m_UITarget.ScreenRect);
        Camera camera = BraskUtil.GetMainCamera()!;
        Vector3 right = camera.Transform.Right, forward = camera.Transform.Forward;
        Core.Util.NormalizeXZ(ref right);
        Core.Util.NormalizeXZ(ref forward);
        Vector3 diagonal = (right + forward) with { Y = 0 } * m_WorldExtents.X;
        Vector3 max = camera.ToScreen(m_WorldTarget!.Position + diagonal + m_WorldTarget.Up * m_WorldExtents.Y);
        Vector3 min = camera.ToScreen(m_WorldTarget.Position - diagonal);
        return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    /// <summary>
    /// How far a button's name hangs below it, in canvas units. Frames and arrows must not cover it, but it belongs to no hole, because clicks
    /// on it miss the button.
    /// </summary>
    protected float GetLabelHeight() => m_UITarget.Exists() && m_UITarget.Get<TagTutorialButton>()?.Plate is { } plate
        ? (GetScreenRect().Y - GetRectAtRest(m_UITarget, plate.ScreenRect).Y) / GetHighestCanvas().ScaleFactor
        : 0;

    public virtual void SetBlockerColor(Color color)
    {
        foreach (Image blocker in Blockers)
            blocker.Color = color;
        m_BlockAll.Color = color;
    }

    public virtual void Close() => Object.Active = false;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        SetBlockerColor(m_DefaultColor);
        Close();
    }

    protected override void AfterFrame() => FollowTarget();

    protected abstract void FollowTarget();

    /// <summary>Shows the hole around one of the two targets; without a target it covers everything.</summary>
    protected void Show(RectTransform? uiTarget, Transform? worldTarget, Vector2 worldExtents)
    {
        m_UITarget = uiTarget;
        m_WorldTarget = worldTarget;
        m_WorldExtents = worldExtents;
        m_BlockAll.Object.Active = uiTarget == null && worldTarget == null;
        Object.Active = true;
        FollowTarget();
    }

    protected void Block(bool block)
    {
        foreach (Image blocker in Blockers)
            blocker.Object.Active = block;
    }

    /// <summary>Lays the four rectangles around a hole given in pixels, and returns the hole in canvas units.</summary>
    protected Rect UpdateBlockers(Rect hole)
    {
        if (m_DebugShowBlockers)
            SetBlockerColor(new Color(0, 0, 0, 0.25f));
        Vector2 min = Ceiling(ScreenToCanvas(hole.Position)), max = Ceiling(ScreenToCanvas(hole.Position + hole.Size));
        Vector2 half = Ceiling(GetHighestCanvas().Rect.Size / 2);
        Place(m_TopImage, new Vector2(min.X, max.Y), new Vector2(max.X, half.Y));
        Place(m_BottomImage, new Vector2(min.X, -half.Y), new Vector2(max.X, min.Y));
        Place(m_RightImage, new Vector2(max.X, -half.Y), half);
        Place(m_LeftImage, -half, new Vector2(min.X, half.Y));
        return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    protected static void Place(Image image, Vector2 min, Vector2 max)
    {
        image.Rect.OffsetMin = min;
        image.Rect.OffsetMax = Vector2.Max(min, max);
    }

    /// <summary>The hole, the arrow and the tip keep still while a button pulses.</summary>
    private static Rect GetRectAtRest(RectTransform target, Rect part)
    {
        float factor = target.Get<SizeScaleComponent>()?.Factor ?? 1;
        Vector2 pivot = target.ScreenRect.Position + target.ScreenRect.Size * target.Pivot;
        Vector2 corner = pivot + (part.Position - pivot) / factor, size = part.Size / factor;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    private static bool IsShown(Transform? target) => target.Exists() && target.Object.ActiveInTree;

    private static Vector2 Ceiling(Vector2 point) => Vector2.Round(point, MidpointRounding.ToPositiveInfinity);
}
