namespace Ironvale.Game;

/// <summary>Darkens the screen, except for a generous hole around the target of a step.</summary>
public sealed class TutorialBG : TutorialScreenSquare
{
    private const float ENLARGEMENT = 1.2f;

    /// <summary>In canvas units. Leaves room for the badge on the corner of a low button.</summary>
    private const float SMALLEST_MARGIN = 16;

    private static TutorialBG? s_Singleton;

    /// <summary>Fills the hole and softens its edge.</summary>
    [Authored] private Image m_Edge = null!;

    private AspectRatio m_Aspect;

    /// <summary>Lowers the hole, in halves of the target's height.</summary>
    private float m_Offset;

    public enum AspectRatio
    {
        None,
        Landscape,
        Portrait,
    }

    public static TutorialBG? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public void SetUp(RectTransform target, AspectRatio aspect, Color color, Sprite? fullSprite)
    {
        SetBlockerColor(color, fullSprite);
        m_Aspect = aspect;
        m_Offset = 0;
        Show(target, null, default);
    }

    public void SetUp(Transform target, Vector2 extents, AspectRatio aspect, Color color, Sprite? fullSprite, float offset)
    {
        SetBlockerColor(color, fullSprite);
        m_Aspect = aspect;
        m_Offset = offset;
        Show(null, target, extents);
    }

    public void BlockAll(Color color, Sprite? fullSprite)
    {
        SetBlockerColor(color, fullSprite);
        Show(null, null, default);
    }

    public void SetBlockerColor(Color color, Sprite? fullSprite)
    {
        SetBlockerColor(color);
        m_Edge.Color = color;
        AllImage.Sprite = fullSprite;
    }

    private static Rect Enlarge(Rect target, AspectRatio aspect, float offset, float margin)
    {
        Vector2 size = Vector2.Max(target.Size * ENLARGEMENT, target.Size + new Vector2(2 * margin));
        if (aspect != AspectRatio.None)
        {
            float ratio = aspect == AspectRatio.Landscape ? 2 : 0.5f;
            size.X = MathF.Max(size.X, ratio * size.Y);
            size.Y = MathF.Max(size.Y, size.X / ratio);
        }

        Vector2 corner = target.Center - new Vector2(size.X, size.Y + offset * target.Height) / 2;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        base.WhenCreated();
    }

    protected override void FollowTarget()
    {
        bool hasTarget = HasTarget();
        m_Edge.Object.Active = hasTarget;
        Block(hasTarget);
        if (!hasTarget)
            return;
        float scale = GetHighestCanvas().ScaleFactor, label = GetLabelHeight() * scale;
        Rect target = GetScreenRect();
        target = target with { Y = target.Y - label, Height = target.Height + label };
        Rect hole = UpdateBlockers(Enlarge(target, m_Aspect, m_Offset, SMALLEST_MARGIN * scale));
        Place(m_Edge, hole.Position, hole.Position + hole.Size);
    }
}
