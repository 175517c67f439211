namespace Ironvale.Game;

/// <summary>Tests many candidate destinations in one area against the markers and units gathered once for that area.</summary>
internal sealed class DestinationTest
{
    private const float TOUCH_MARGIN = .01f;

    /// <summary>The corners of a strip lie up to √2 times farther out than its sides.</summary>
    private const float CORNER_FACTOR = 1.5f;

    private readonly List<ReserveTiles> m_Markers = new(100);
    private readonly KeepOuts m_Units = new();
    private float m_Radius;
    private MovementElement m_Element;

    /// <summary>If not null, only spots to which a path leads it are free.</summary>
    public PathfindingAI? Walker { get; set; }

    /// <summary>If not null, the path has to lead the walker from the spot to this place, and not from where it is to the spot.</summary>
    public Vector2? Goal { get; set; }

    /// <summary>Metres by which the walker's path to a spot may exceed the straight line.</summary>
    public float LongestDetour { get; set; } = float.PositiveInfinity;

    /// <summary>Whether any spot has been refused because of <see cref="LongestDetour"/>.</summary>
    public bool HasRefusedDetour { get; set; }

    /// <summary>How far the centre of a circle must stay from the unit's destination.</summary>
    /// <param name="soldierOffset">The gap to leave beside a soldier.</param>
    public static float ClearanceOf(Unit unit, float radius, float soldierOffset) =>
        unit.GetHitBoxRadius() + radius - TOUCH_MARGIN + (unit.GetData() is SoldierData ? soldierOffset : 0);

    /// <summary>Prepares for circles of the given radius whose centres lie within reach of the centre.</summary>
    public void Prepare(
        Vector2 center, float reach, float radius, int ignoreID, MovementElement element, float soldierOffset = CombatDestinationFind.SOLDIER_OFFSET)
    {
        PrepareGround(center, reach, radius, element);
        if (UnitManager.Get() is not { } manager)
            return;
        foreach (Unit? unit in manager.GetUnitList())
            KeepClearOf(unit, soldierOffset);

        // The members of a squad land closer to each other than they let others come.
        foreach (Unit member in manager.GetNewUnits())
            KeepClearOf(member, gap: 0);

        void KeepClearOf(Unit? unit, float gap)
        {
            if (!unit.Exists() || !unit.IsReservingSpace() || unit.GetID() == ignoreID || unit.GetData().IsBuilding() || unit.GetHealth().IsDead())
                return;
            Vector2 destination = unit.GetDestination2();
            float clearance = ClearanceOf(unit, radius, gap);
            if (Vector2.Distance(destination, center) <= reach + clearance)
                m_Units.Add(destination, clearance);
        }
    }

    /// <summary>Prepares like <see cref="Prepare"/>, but as if there were no other units.</summary>
    public void PrepareGround(Vector2 center, float reach, float radius, MovementElement element)
    {
        m_Radius = radius;
        m_Element = element;
        m_Units.Clear();
        m_Markers.Clear();
        foreach (ReserveTiles marker in ReserveTiles.GetReservations())
        {
            if (Vector2.Distance(marker.GetPosition2(), center) <= reach + (marker.m_Radius + radius) * CORNER_FACTOR + marker.m_Length)
                m_Markers.Add(marker);
        }
    }

    /// <summary>The cheapest tests come first: in a crowd most candidates fail on other units.</summary>
    public bool IsFree(Vector2 position)
    {
        if (m_Units.Cover(position))
            return false;
        foreach (ReserveTiles marker in m_Markers)
        {
            if (!marker.CheckPosition(position, m_Radius))
                return false;
        }

        return IsOnTheWay(position) && Shore.IsValidDestination(position, m_Radius, m_Element);
    }

    /// <summary>Metres by which the walker's path to a spot exceeds the straight line; 0 without a walker.</summary>
    public float MeasureDetour(Vector2 spot) => Walker?.MeasureDetour(spot) ?? 0;

    private bool IsOnTheWay(Vector2 position) =>
        Walker == null
        || (Goal is { } goal ? Walker.CanReach(position, goal)
            : LongestDetour < float.PositiveInfinity ? IsShortWay(position)
            : Walker.CanReach(position));

    private bool IsShortWay(Vector2 position)
    {
        bool isShort = MeasureDetour(position) <= LongestDetour;
        HasRefusedDetour |= !isShort;
        return isShort;
    }
}
