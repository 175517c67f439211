namespace Ironvale.Game.UI;

/// <summary>
/// A star that floats over the headquarters while <see cref="HeadquartersBar"/> is hidden: many buildings look as important. It makes room for
/// people and their bars, and where there is none, they are seen through it.
/// </summary>
public sealed class HeadquartersMark : Behaviour
{
    /// <summary>Metres above the roof.</summary>
    private const float HEIGHT = .5f;

    private const float FADE_SECONDS = .4f;

    /// <summary>How opaque the star is before somebody, and for how many seconds nobody must have been there until it is opaque again.</summary>
    private const float BEFORE_PEOPLE = .7f, SECONDS_FREE = 1.5f;

    /// <summary>In canvas units: how far the star may make way for others.</summary>
    private static readonly Vector2 s_Reach = new(30, 42);

    /// <summary>The fraction of the way to its new place that the star covers in 1/30 s.</summary>
    private const float SPEED = .2f;

    private readonly MarkPlace m_Place = new() { Rank = BarRank.Guiding, IsWanted = true };
    private Unit m_Headquarters = null!;
    private HeadquartersBar m_Bar = null!;

    /// <summary>Pixels by which the star has given way to others.</summary>
    private Vector2 m_Shift;

    /// <summary>Until then, others are seen through the star.</summary>
    private double m_Free;

    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;
    [Authored] private Group m_Star = null!;

    /// <summary>After its anchor has placed it.</summary>
    public override int Order => 310;

    /// <param name="headquarters">The opponent's.</param>
    /// <param name="bar">Takes the star's place while they are struck.</param>
    public void Mark(Unit headquarters, HeadquartersBar bar)
    {
        m_Bar = bar;
        m_Headquarters = m_Place.Owner = headquarters;
        WorldUIManager.Get()?.AddToBack(Transform);
        m_Anchor.WorldOffset = new Vector3(0, headquarters.GetExtents().Y + HEIGHT, 0);
        m_Anchor.Anchor(headquarters.GetRootTransform(), Vector3.Zero);
    }

    protected override void AfterFrame()
    {
        if (!m_Headquarters.Exists() || m_Headquarters.GetHealth().IsDead() || VictoryConditions.IsDecided())
        {
            World.Destroy(Object);
            return;
        }

        bool isNeeded = !m_Bar.IsShown && !HeadquartersPointer.IsNeeded(m_Headquarters);
        bool wasShown = m_Star.Object.Active;
        if (MarkObstacles.IsOnFigure(m_Place.Area))
            m_Free = Time.Now + SECONDS_FREE;
        m_Star.Alpha = Maths.MoveTowards(m_Star.Alpha, !isNeeded ? 0 : Time.Now < m_Free ? BEFORE_PEOPLE : 1, Time.RealStep / FADE_SECONDS);
        m_Star.Object.Active = m_Star.Alpha > 0;
        if (m_Star.Object.Active)
            MakeWay(isNew: !wasShown);
        else if (wasShown)
            MarkLayout.Remove(m_Place);
    }

    protected override void WhenDestroyed() => MarkLayout.Remove(m_Place);

    private void MakeWay(bool isNew)
    {
        var star = (RectTransform)m_Star.Transform;
        float scale = star.Canvas?.ScaleFactor ?? 1;
        Vector2 size = star.Size * scale, low = m_Anchor.ScreenPosition - new Vector2(size.X / 2, 0);
        m_Place.Home = new Rect(low.X, low.Y, size.X, size.Y);
        m_Place.Reach = s_Reach * scale;
        if (isNew)
            MarkLayout.Add(m_Place);
        MarkLayout.Update(scale);
        m_Shift = isNew ? m_Place.Way : m_Shift + (m_Place.Way - m_Shift) * Time.Ease(SPEED);
        ((RectTransform)Transform).AnchoredPosition += m_Shift / scale;
    }
}
