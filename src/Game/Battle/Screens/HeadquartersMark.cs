namespace Ironvale.Game.UI;

/// <summary>
/// A star that floats over the headquarters while <see cref="HeadquartersBar"/> is hidden: many buildings look as important. It hides while
/// people or their bars are in its place.
/// </summary>
public sealed class HeadquartersMark : Behaviour
{
    /// <summary>Metres above the roof.</summary>
    private const float HEIGHT = .5f;

    private const float FADE_SECONDS = .4f;

    /// <summary>In canvas units: what has to be free around it.</summary>
    private const float GAP = 20;

    /// <summary>For how many seconds nobody must have been in its place until the star returns.</summary>
    private const float SECONDS_FREE = 1.5f;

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
        if (isNeeded && IsPlaceTaken())
            m_Free = Time.Now + SECONDS_FREE;
        m_Star.Alpha = Maths.MoveTowards(m_Star.Alpha, isNeeded && Time.Now >= m_Free ? 1 : 0, Time.RealStep / FADE_SECONDS);
        m_Star.Object.Active = m_Star.Alpha > 0;
    }

    private bool IsPlaceTaken()
    {
        var star = (RectTransform)m_Star.Transform;
        float scale = star.Canvas?.ScaleFactor ?? 1;
        Vector2 size = star.Size * scale, low = m_Anchor.ScreenPosition - new Vector2(size.X / 2, 0);
        Rect place = new Rect(low.X, low.Y, size.X, size.Y).Grow(GAP * scale);
        return MarkObstacles.IsOnFigure(place) || MarkLayout.IsTaken(place);
    }
}
