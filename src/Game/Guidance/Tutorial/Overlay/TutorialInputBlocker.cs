namespace Ironvale.Game;

/// <summary>Swallows every click outside the target of a step, and points at the target with an arrow.</summary>
public sealed class TutorialInputBlocker : TutorialScreenSquare
{
    /// <summary>Where the arrow meets a target in the upper left corner, such as a back button, to leave the name of the tab below it readable.</summary>
    private const float CORNER_SHARE = .35f;

    private static TutorialInputBlocker? s_Singleton;

    /// <summary>While set, the back key is swallowed too.</summary>
    [RunTime] public bool m_IsBlocking;

    /// <summary>Points down at its pivot when it is not rotated.</summary>
    [Authored] private RectTransform m_Arrow = null!;

    private TutorialInputPrompt m_CurrentPrompt;

    /// <summary>False shows the arrow alone.</summary>
    private bool m_Block;

    /// <summary>Lowers the hole, in halves of the target's height.</summary>
    private float m_Offset;

    /// <summary>The opening that lets clicks through, in pixels; null without a target.</summary>
    public Rect? Hole
    {
        get
        {
            if (!Object.Active || !HasTarget())
                return null;
            Rect target = GetScreenRect();
            return target with { Y = target.Y - m_Offset * target.Height / 2 };
        }
    }

    public static TutorialInputBlocker? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>Whether clicks are swallowed around a target that is not this element, or everywhere.</summary>
    public bool Covers(RectTransform element)
    {
        if (!Object.Active)
            return false;
        return Hole is { } hole ? m_Block && !hole.Contains(element.ScreenRect.Center) : AllImage.Object.Active;
    }

    public void SetUp(RectTransform target, TutorialInputPrompt prompt, bool block)
    {
        m_IsBlocking = !TutorialManager.MayOnlyPoint();
        m_CurrentPrompt = prompt;
        m_Block = block && m_IsBlocking;
        m_Offset = 0;
        Show(target, null, default);
    }

    public void SetUp(Transform target, Vector2 extents, TutorialInputPrompt prompt, bool block, float offset)
    {
        m_IsBlocking = !TutorialManager.MayOnlyPoint();
        m_CurrentPrompt = prompt;
        m_Block = block && m_IsBlocking;
        m_Offset = offset;
        Show(null, target, extents);
    }

    public void BlockAll()
    {
        if (TutorialManager.MayOnlyPoint())
        {
            Close();
            return;
        }

        m_IsBlocking = true;
        m_CurrentPrompt = TutorialInputPrompt.None;
        Show(null, null, default);
    }

    /// <summary>Keeps the arrow on a target that is only explained, and swallows the clicks on it too.</summary>
    public void CoverHole() => AllImage.Object.Active = m_IsBlocking;

    public override void Close()
    {
        base.Close();
        m_IsBlocking = false;
    }

    /// <summary>Where a tip belongs, in pixels: the centre of the arrow, or the top of the hole when there is no arrow.</summary>
    public Vector2 GetAchorPoint() =>
        m_CurrentPrompt == TutorialInputPrompt.None && Hole is { } hole ? hole.Center with { Y = hole.Top } : m_Arrow.ScreenRect.Center;

    protected override void WhenCreated()
    {
        s_Singleton = this;
        base.WhenCreated();
    }

    protected override void FollowTarget()
    {
        Rect? pixels = Hole;
        Block(m_Block && pixels != null);
        m_Arrow.Object.Active = m_CurrentPrompt != TutorialInputPrompt.None && pixels != null;
        if (pixels == null)
            return;
        Rect hole = UpdateBlockers(pixels.Value);
        bool pointsUp = m_CurrentPrompt == TutorialInputPrompt.UpArrow;
        float x = hole.X + (hole.Width * (pointsUp && IsInCorner(pixels.Value) ? CORNER_SHARE : .5f));
        m_Arrow.AnchoredPosition = new Vector2(x, pointsUp ? hole.Y - GetLabelHeight() : hole.Top);
        m_Arrow.LocalEuler = new Vector3(0, 0, pointsUp ? 180 : 0);
    }

    private static bool IsInCorner(Rect target) => target.X < target.Width && target.Top > Display.Height - target.Height;
}
