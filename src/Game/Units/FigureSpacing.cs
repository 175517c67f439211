namespace Ironvale.Game;

/// <summary>
/// Where to draw a figure whose neighbours stand closer than they are wide: a little aside, so that each can be told from the others. Squads
/// keep together, with a gap between them.
/// </summary>
internal sealed class FigureSpacing(Unit unit)
{
    /// <summary>Metres.</summary>
    private const float MOST = 2;

    private const float SECONDS_BETWEEN_LOOKS = .1f;

    /// <summary>Fraction of an overlap that a figure gives way by in one look; its neighbour does the same.</summary>
    private const float YIELDING = .35f;

    /// <summary>Fraction of the way back to its own place in one look. The more, the more of an overlap remains.</summary>
    private const float RETURN = .07f;

    /// <summary>Fraction of the remaining way that is covered in 1/30 s.</summary>
    private const float SPEED = .12f;

    /// <summary>Factor of the distance between figures of different squads.</summary>
    private const float GAP = 1.25f;

    /// <summary>Fraction by which distances shrink along the view. Who stands behind another has to stand farther away, or be hidden.</summary>
    private const float FORESHORTENING = .25f;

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
        Vector3 place = unit.GetPosition() + Shift, push = Vector3.Zero, view = GetView();
        float width = WidthOf(unit);
        units.GetUnitsNear(place, 2 * GAP * width, s_Near);
        foreach (Unit other in s_Near)
        {
            if (other == unit || other is not SoldierUnit || other.GetHealth().IsDead() || other.IsInVehicle())
                continue;
            Vector3 apart = (place - other.GetPosition() - other.GetDrawShift()) with { Y = 0 };
            apart -= view * (Vector3.Dot(apart, view) * FORESHORTENING);
            float wanted = (width + WidthOf(other)) * (other.GetSquad() == unit.GetSquad() ? 1 : GAP), distance = apart.Length();
            if (distance < wanted && distance > Core.Util.EPSILON)
                push += apart * ((wanted - distance) / distance);
        }

        m_Wanted = StayOutside(Vector3.Lerp(Shift, Vector3.Zero, RETURN) + push * YIELDING);
        if (m_Wanted.Length() > MOST)
            m_Wanted *= MOST / m_Wanted.Length();
    }

    /// <summary>Who stands at a building's wall can only give way along it or back.</summary>
    private Vector3 StayOutside(Vector3 shift)
    {
        if (unit.GetTarget() is not BuildingUnit building || unit.IsMoving())
            return shift;
        Vector3 inward = (building.GetPosition() - unit.GetPosition()) with { Y = 0 };
        float into = Vector3.Dot(shift, inward);
        return into > 0 ? shift - inward * (into / inward.LengthSquared()) : shift;
    }

    /// <summary>The camera's direction on the ground.</summary>
    private static Vector3 GetView()
    {
        Vector3 forward = (BraskUtil.GetMainCamera()?.Transform.Forward ?? Vector3.Zero) with { Y = 0 };
        return forward.LengthSquared() > Core.Util.EPSILON ? Vector3.Normalize(forward) : Vector3.Zero;
    }
}
