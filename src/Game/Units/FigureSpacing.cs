namespace Ironvale.Game;

/// <summary>
/// Where to draw a figure whose neighbours stand closer than they are wide: a little aside, so that each can be told from the others.
/// </summary>
internal sealed class FigureSpacing(Unit unit)
{
    /// <summary>Metres.</summary>
    private const float MOST = 1.25f;

    private const float SECONDS_BETWEEN_LOOKS = .1f;

    /// <summary>Fraction of an overlap that a figure gives way by in one look; its neighbour does the same.</summary>
    private const float YIELDING = .35f;

    /// <summary>Fraction of the way back to its own place in one look.</summary>
    private const float RETURN = .2f;

    /// <summary>Fraction of the remaining way that is covered in 1/30 s.</summary>
    private const float SPEED = .12f;

    private static readonly List<Unit> s_Near = [];

    private double m_NextLook;
    private Vector3 m_Wanted;

    /// <summary>Metres from the unit's position, on the ground.</summary>
    public Vector3 Shift { get; private set; }

    public void Update()
    {
        if (Time.Now >= m_NextLook && UnitManager.Get() is { } units)
        {
            m_NextLook = Time.Now + SECONDS_BETWEEN_LOOKS;
            Look(units);
        }

        Shift += (m_Wanted - Shift) * Time.Ease(SPEED);
    }

    private static float WidthOf(Unit one) => one.GetHitBoxRadius() * one.GetDrawScale();

    private void Look(UnitManager units)
    {
        Vector3 place = unit.GetPosition() + Shift, push = Vector3.Zero;
        float width = WidthOf(unit);
        units.GetUnitsNear(place, 2 * width, s_Near);
        foreach (Unit other in s_Near)
        {
            if (other == unit || other is not SoldierUnit || other.GetHealth().IsDead() || other.IsInVehicle())
                continue;
            Vector3 apart = (place - other.GetPosition() - other.GetDrawShift()) with { Y = 0 };
            float distance = apart.Length(), overlap = width + WidthOf(other) - distance;
            if (overlap > 0 && distance > Core.Util.EPSILON)
                push += apart * (overlap / distance);
        }

        m_Wanted = Vector3.Lerp(Shift, Vector3.Zero, RETURN) + push * YIELDING;
        if (m_Wanted.Length() > MOST)
            m_Wanted *= MOST / m_Wanted.Length();
    }
}
