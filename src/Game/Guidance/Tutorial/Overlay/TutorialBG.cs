namespace Ironvale.Game;

/// <summary>Darkens the screen, except for a hole around the target of a step.</summary>
public sealed class TutorialBG : TutorialScreenSquare
{
    /// <summary>In canvas units. Leaves room for the badge on a button's corner, but not for the neighbours.</summary>
    private const float MARGIN = 14;

    private static TutorialBG? s_Singleton;

    /// <summary>Fills the hole and softens its edge.</summary>
    [Authored] private Image m_Edge = null!;

    /// <summary>Lowers the hole, in halves of the target's height.</summary>
    private float m_Offset;

    public static TutorialBG? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public void SetUp(RectTransform target, Color color, Sprite? fullSprite)
    {
        SetBlockerColor(color, fullSprite);
        m_Offset = 0;
        Darken(target, null, default);
    }

    public void SetUp(Transform target, Vector2 extents, Color color, Sprite? fullSprite, float offset)
    {
        SetBlockerColor(color, fullSprite);
        m_Offset = offset;

        // The camera looks at the corners of a footprint, not at its sides.
        Darken(null, target, extents with { X = extents.X * MathF.Sqrt(2) });
    }

    public void BlockAll(Color color, Sprite? fullSprite)
    {
        SetBlockerColor(color, fullSprite);
        Darken(null, null, default);
    }

    public void SetBlockerColor(Color color, Sprite? fullSprite)
    {
        SetBlockerColor(color);
        m_Edge.Color = color;
        AllImage.Sprite = fullSprite;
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
        float scale = GetHighestCanvas().ScaleFactor, label = GetLabelHeight() * scale, margin = MARGIN * scale;
        Rect target = GetScreenRect();
        float bottom = target.Y - label - m_Offset * target.Height / 2;
        Rect hole = UpdateBlockers(new Rect(target.X - margin, bottom - margin, target.Width + 2 * margin, target.Height + label + 2 * margin));
        Place(m_Edge, hole.Position, hole.Position + hole.Size);
    }

    private void Darken(RectTransform? uiTarget, Transform? worldTarget, Vector2 worldExtents)
    {
        if (TutorialManager.MayOnlyPoint())
            Close();
        else
            Show(uiTarget, worldTarget, worldExtents);
    }
}
