namespace Ironvale.Game.UI;

/// <summary>
/// A star at the top of the headquarters while <see cref="HeadquartersBar"/> is hidden: many buildings look as important. It lies on their own roof,
/// as it would seem to belong to the building behind them above it, and gets fainter while people, their bars or a fight for another
/// building are in its place.
/// </summary>
public sealed class HeadquartersMark : Behaviour
{
    private const float FADE_SECONDS = .4f;

    /// <summary>Its opacity while others are in its place, and for how many seconds nobody must have been there until it is whole again.</summary>
    private const float FAINTEST = .6f, SECONDS_FREE = 1.5f;

    private Unit m_Headquarters = null!;
    private HeadquartersBar m_Bar = null!;

    /// <summary>Until then, others have its place.</summary>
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
        m_Headquarters = headquarters;
        WorldUIManager.Get()?.AddToBack(Transform);
        m_Anchor.WorldOffset = new Vector3(0, headquarters.GetExtents().Y, 0);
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
        if (isNeeded && IsPlaceTaken())
            m_Free = Time.Now + SECONDS_FREE;
        m_Star.Alpha = Maths.MoveTowards(m_Star.Alpha, !isNeeded ? 0 : Time.Now < m_Free ? FAINTEST : 1, Time.RealStep / FADE_SECONDS);
        m_Star.Object.Active = m_Star.Alpha > 0;
    }

    private bool IsPlaceTaken()
    {
        var star = (RectTransform)m_Star.Transform;
        float scale = star.Canvas?.ScaleFactor ?? 1;
        Vector2 size = star.Size * scale, low = m_Anchor.ScreenPosition - size / 2;
        Rect place = new(low.X, low.Y, size.X, size.Y);
        return MarkObstacles.IsOnFigure(place) || MarkObstacles.IsOnEmbattled(place, m_Headquarters) || MarkLayout.IsTaken(place);
    }
}
