/*
 * Fades a plate while a living soldier is drawn behind it, and back when none is. EachFrame
 * repeats the search only every SECONDS_BETWEEN, but moves the alpha in each frame towards the
 * goal that the last search set.
 */
namespace Ironvale.Game.UI;

/// <summary>A plate of the battle's HUD that becomes slightly translucent while somebody fights behind it.</summary>
public sealed class SeeThroughPlate : Behaviour
{
    private const float TRANSLUCENT = .8f, FADE_SECONDS = .25f, SECONDS_BETWEEN = .2f;

    private float m_Pause;
    private float m_Alpha = 1;
    private bool m_Covers;
    private Image m_Plate = null!;

    protected override void WhenCreated() => m_Plate = Get<Image>()!;

    protected override void EachFrame()
    {
        m_Pause -= Time.RealStep;
        if (m_Pause <= 0)
        {
            m_Pause = SECONDS_BETWEEN;
            m_Covers = CoversSoldier();
        }

        float goal = m_Covers ? TRANSLUCENT : 1;
        // MoveTowards ends exactly on the goal, so this comparison holds and the colour isn't
        // written needlessly.
        if (m_Alpha == goal)
            return;
        // FADE_SECONDS is for a whole unit of alpha; the way from 1 to .8 takes .05 s.
        m_Alpha = Maths.MoveTowards(m_Alpha, goal, Time.RealStep / FADE_SECONDS);
        m_Plate.Color = m_Plate.Color.WithAlpha(m_Alpha);
    }

    private bool CoversSoldier()
    {
        if (UnitManager.Get() is not { } units || Camera.Main is not { } camera)
            return false;
        Rect place = m_Plate.Rect.ScreenRect;
        foreach (Unit? unit in units.GetUnitList())
        {
            if (unit is SoldierUnit && !unit.GetHealth().IsDead() && Covers(place, unit, camera))
                return true;
        }

        return false;
    }

    private static bool Covers(Rect place, Unit unit, Camera camera)
    {
        Vector3 foot = unit.GetDrawnPosition(), low = camera.ToScreen(foot);
        Vector3 high = camera.ToScreen(foot + Vector3.UnitY * AttackCamera.GetDrawnHeight(unit));
        // The soldier counts as a square as wide as it is high: from 100 to 160 on screen, it
        // reaches 30 to either side.
        float half = (high.Y - low.Y) / 2;
        return low.X + half > place.X && low.X - half < place.Right && high.Y > place.Y && low.Y < place.Top;
    }
}
