namespace Ironvale.Game;

/// <summary>Finds spots where a unit may stand: on reachable ground, outside reserved areas and clear of other units' destinations.</summary>
public static class CombatDestinationFind
{
    /// <summary>Extra clearance around the destination of a soldier.</summary>
    public const float SOLDIER_OFFSET = 1;

    /// <summary>The same where soldiers crowd round a target.</summary>
    public const float CROWD_OFFSET = .25f;

    /// <summary>Soldiers whose weapons reach no farther leave no gap beside them that a friend could use.</summary>
    private const float CLOSE_COMBAT_RANGE = 2;

    private const float DEBUG_DRAW_DURATION = .33f;
    private const float COMBAT_ARC = 180, FULL_CIRCLE = 360, FRONT_ARC = 90, STRAIGHT_LINE = 1;
    private const float SECTOR_ARC = 45;
    private const float FALLBACK_SCALE = 1.5f;
    private const float OUTER_MARGIN = .01f;
    private const float PROBE_LENGTH = 100, PROBE_RADIUS = .2f, PROBE_GAP = .5f;

    /// <summary>
    /// Metres by which the way to a free place may be more roundabout than the one to the nearest side of the target, where friends may have
    /// left no room.
    /// </summary>
    private const float LONGEST_DETOUR = 12;

    /// <summary>
    /// The same for soldiers as long as there is such a place. Another one in the same direction may lie beyond a wall or a building, and
    /// whoever went there would leave his squad.
    /// </summary>
    private const float SHORT_DETOUR = 3;

    /// <summary>Boats and large vehicles have a greater radius.</summary>
    private const float WIDE = 1;

    private static readonly DestinationTest s_Test = new();

    /// <summary>
    /// Leaves out pockets, such as the shore behind a building, to which no path leads. If none leads anywhere near the target, it must be
    /// walled in; the unit then learns so on its way. Diggers come up in a pocket only if they are sent there, or find no other room to fight.
    /// </summary>
    public static bool RequestCombatMove(Unit unit, Vector2 targetPos, float innerRadius, float outerRadius, bool nearToFar, out Vector2 movePos)
    {
        bool isUnderground = unit.GetPathing()?.IsUnderground == true;
        MovementElement element = unit.GetData().m_DeployElement;
        s_Test.Walker = nearToFar && isUnderground ? null : unit.GetPathing();
        if (!SearchGround(
            unit.GetPosition(), unit.GetHitBoxRadius(), element, targetPos, innerRadius, outerRadius, FULL_CIRCLE, out Vector2 ground))
            s_Test.Walker = null;
        bool found = nearToFar
            ? RequestNearToFar(unit, targetPos, innerRadius, outerRadius, out movePos)
            : element == MovementElement.Sea ? RequestWithin(LONGEST_DETOUR, out movePos)
            : RequestWithin(SHORT_DETOUR, out movePos) || (s_Test.HasRefusedDetour && RequestWithin(LONGEST_DETOUR, out movePos));
        s_Test.Walker = null;
        s_Test.LongestDetour = float.PositiveInfinity;
        return found || (isUnderground && RequestFarToNear(unit, targetPos, innerRadius, outerRadius, out movePos));

        bool RequestWithin(float detour, out Vector2 spot)
        {
            s_Test.LongestDetour = s_Test.MeasureDetour(ground) + detour;
            s_Test.HasRefusedDetour = false;
            return RequestFarToNear(unit, targetPos, innerRadius, outerRadius, out spot);
        }
    }

    /// <summary>The far side comes last, but a boat may have to sail round the island to the only water there is.</summary>
    public static bool RequestNearToFar(Unit unit, Vector2 targetPos, float innerRadius, float outerRadius, out Vector2 movePos) =>
        FindPosition(unit, targetPos, innerRadius, outerRadius, COMBAT_ARC, nearToFar: true, out movePos)
        || FindPosition(unit, targetPos, outerRadius, outerRadius * FALLBACK_SCALE, COMBAT_ARC, nearToFar: true, out movePos)
        || FindPosition(unit, targetPos, innerRadius, outerRadius * FALLBACK_SCALE, FULL_CIRCLE, nearToFar: true, out movePos);

    /// <summary>
    /// Spots beyond the outer radius are for units that the ground keeps away; from the very nearest ones they can still strike. Where only
    /// friends are in the way the search fails, so that the unit looks for another target.
    /// </summary>
    public static bool RequestFarToNear(Unit unit, Vector2 targetPos, float innerRadius, float outerRadius, out Vector2 movePos)
    {
        Vector2 direction = Util.Vector3To2(unit.GetPosition()) - targetPos;
        float radius = unit.GetHitBoxRadius(), middle = (innerRadius + outerRadius) / 2;
        MovementElement element = unit.GetData().m_DeployElement;

        if (unit.GetEngageDistance() > CLOSE_COMBAT_RANGE)
        {
            s_Test.Prepare(targetPos, outerRadius, radius, unit.GetID(), element);

            // Rather beside friends with a slightly shorter weapon than in front of them.
            if (SearchRings(targetPos, direction, outerRadius - radius, outerRadius, radius, FRONT_ARC, nearToFar: false, out movePos)
                || SearchHalves(COMBAT_ARC, out movePos))
                return true;
        }

        s_Test.Prepare(targetPos, outerRadius, radius, unit.GetID(), element, CROWD_OFFSET);
        if (SearchHalves(FULL_CIRCLE, out movePos))
            return true;

        s_Test.PrepareGround(targetPos, outerRadius, radius, element);
        if (SearchRings(targetPos, direction, innerRadius, outerRadius, radius, FULL_CIRCLE, nearToFar: false, out _))
            return false;

        // The search that tells whether a target is in reach at all also has to find the place, or else the unit would stop before it.
        float reach = outerRadius + PathfindingAI.END_REACHED_TOLERANCE;
        s_Test.Prepare(targetPos, reach, radius, unit.GetID(), element, CROWD_OFFSET);
        return SearchClosely(targetPos, direction, innerRadius, reach, radius, FULL_CIRCLE, out movePos)
            || (!SearchGround(unit.GetPosition(), radius, element, targetPos, innerRadius, outerRadius, FULL_CIRCLE, out _)
                && FindPosition(unit, targetPos, reach, outerRadius * FALLBACK_SCALE, COMBAT_ARC, nearToFar: true, out movePos));

        bool SearchHalves(float arc, out Vector2 spot) =>
            SearchRings(targetPos, direction, middle, outerRadius, radius, arc, nearToFar: false, out spot)
            || SearchRings(targetPos, direction, innerRadius, middle, radius, arc, nearToFar: false, out spot);
    }

    public static bool FindPosition(
        Unit unit, Vector2 targetPos, Vector2 searchDir, float innerRadius, float outerRadius, float arc, bool nearToFar, out Vector2 foundPos) =>
        FindPosition(
            targetPos, searchDir, innerRadius, outerRadius, unit.GetHitBoxRadius(), arc,
            unit.GetID(), unit.GetData().m_DeployElement, nearToFar, out foundPos);

    public static bool FindPosition(
        Unit unit, Vector2 targetPos, float innerRadius, float outerRadius, float arc, bool nearToFar, out Vector2 foundPos) =>
        FindPosition(unit, targetPos, Util.Vector3To2(unit.GetPosition()) - targetPos, innerRadius, outerRadius, arc, nearToFar, out foundPos);

    /// <summary>
    /// Searches rings around the target within an arc around searchDir. Near to far prefers nearness to direction; far to near
    /// tries all rings of the sector nearest to searchDir before the next sector.
    /// </summary>
    public static bool FindPosition(
        Vector2 targetPos, Vector2 searchDir, float innerRadius, float outerRadius, float radius, float arc,
        int ignoreID, MovementElement element, bool nearToFar, out Vector2 foundPos)
    {
        radius = MathF.Max(radius, OUTER_MARGIN);
        s_Test.Prepare(targetPos, MathF.Max(innerRadius, outerRadius), radius, ignoreID, element);
        return SearchRings(targetPos, searchDir, innerRadius, outerRadius, radius, arc, nearToFar, out foundPos);
    }

    /// <summary>
    /// Finds the ground nearest to the unit's side from which a target can be reached once it has arrived, even if others stand there now.
    /// </summary>
    public static bool FindGroundInRange(Unit unit, Unit target, float range, out Vector2 place) =>
        FindGroundInRange(unit.GetPosition(), unit.GetHitBoxRadius(), unit.GetData().m_DeployElement, target, range, FULL_CIRCLE, out place);

    /// <inheritdoc cref="FindGroundInRange(Unit, Unit, float, out Vector2)"/>
    public static bool FindGroundInRange(
        Vector3 myPos, float radius, MovementElement element, Unit target, float range, float arc, out Vector2 place) =>
        SearchGround(myPos, radius, element, target.GetDestination2(), 0, target.GetHitBoxRadius() + range + radius, arc, out place);

    /// <summary>Whether a path leads the unit to ground from which it can reach a target, even if others stand there now.</summary>
    public static bool CanGetInRange(Unit unit, Unit target, float range)
    {
        s_Test.Walker = unit.GetPathing();
        bool found = FindGroundInRange(unit, target, range, out _);
        s_Test.Walker = null;
        return found;
    }

    /// <summary>Finds the free spot of an element nearest to a place.</summary>
    /// <param name="walker">If not null, a path has to lead it there; a boat can't get into a pond.</param>
    public static bool FindNearestGround(Vector2 place, float distance, float radius, MovementElement element, Unit? walker, out Vector2 spot)
    {
        s_Test.Walker = walker?.GetPathing();
        bool found = FindPosition(place, Vector2.Zero, 0, distance, radius, FULL_CIRCLE, Unit.INVALID_ID, element, nearToFar: true, out spot);
        s_Test.Walker = null;
        return found;
    }

    /// <summary>
    /// Finds the free spot nearest to the goal, on the straight line from the unit, to which a path leads. A search to the sides would take
    /// long, and lead a squad farther round a closed yard with each order.
    /// </summary>
    public static bool FindApproach(Unit unit, Vector2 goal, out Vector2 spot) =>
        FindWithPath(unit, goal, Vector2.Distance(goal, Util.Vector3To2(unit.GetPosition())), STRAIGHT_LINE, null, out spot);

    /// <summary>Finds the free spot nearest to the unit from which a path leads it to the goal.</summary>
    public static bool FindWayOut(Unit unit, Vector2 goal, float radius, out Vector2 spot) =>
        FindWithPath(unit, Util.Vector3To2(unit.GetPosition()), radius, FULL_CIRCLE, goal, out spot);

    public static bool CheckPosition(Vector2 position, float radius, int ignoreID, MovementElement element)
    {
        s_Test.Prepare(position, 0, radius, ignoreID, element);
        return s_Test.IsFree(position);
    }

    /// <summary>Whether a circle stays clear of the destination that the unit has reserved, as far as it must in a crowd.</summary>
    public static bool CheckAgainstUnit(Vector2 position, float radius, Unit unit)
    {
        float clearance = DestinationTest.ClearanceOf(unit, radius, CROWD_OFFSET);
        return !unit.IsReservingSpace() || Util.SqrDistance2(position, unit.GetDestination2()) >= clearance * clearance;
    }

    /// <summary>Finds a free spot up to a distance ahead of the unit, within a corridor of the given width.</summary>
    public static bool RequestStepMove(Unit unit, Vector3 direction, float distance, float width, out Vector2 outPosition)
    {
        int probes = (int)MathF.Ceiling(width);
        Vector3 side = new Vector3(-direction.Z, 0, direction.X) * (probes > 0 ? width / 2 / probes : 0);
        for (int i = 0; i <= probes; i++)
        {
            if (Probe(unit, direction + side * i, distance, out outPosition)
                || (i > 0 && Probe(unit, direction - side * i, distance, out outPosition)))
                return true;
        }

        outPosition = Vector2.Zero;
        return false;
    }

    /// <param name="goal">Where a path has to lead from the spot; null if it only has to lead there.</param>
    private static bool FindWithPath(Unit unit, Vector2 center, float radius, float arc, Vector2? goal, out Vector2 spot)
    {
        (s_Test.Walker, s_Test.Goal) = (unit.GetPathing(), goal);
        bool found = FindPosition(unit, center, 0, radius, arc, nearToFar: true, out spot);
        (s_Test.Walker, s_Test.Goal) = (null, null);
        return found;
    }

    /// <summary>As if there were no other units. Who stops a little short of its goal can still strike, so the ground may lie that far out.</summary>
    private static bool SearchGround(
        Vector3 myPos, float radius, MovementElement element, Vector2 targetPos, float innerRadius, float outerRadius, float arc, out Vector2 place)
    {
        float reach = outerRadius + PathfindingAI.END_REACHED_TOLERANCE;
        s_Test.PrepareGround(targetPos, reach, radius, element);
        return SearchClosely(targetPos, Util.Vector3To2(myPos) - targetPos, innerRadius, reach, radius, arc, out place);
    }

    /// <summary>
    /// A narrow piece of water, or a gap between buildings, can lie between the spots of the first search, which are as far apart as a boat or
    /// a vehicle is wide. For soldiers they are close together, and a second search would take several milliseconds.
    /// </summary>
    private static bool SearchClosely(
        Vector2 targetPos, Vector2 searchDir, float innerRadius, float outerRadius, float radius, float arc, out Vector2 spot) =>
        SearchRings(targetPos, searchDir, innerRadius, outerRadius, radius, arc, nearToFar: false, out spot)
        || (radius > WIDE && SearchRings(targetPos, searchDir, innerRadius, outerRadius, radius / 2, arc, nearToFar: false, out spot));

    private static bool SearchRings(
        Vector2 targetPos, Vector2 searchDir, float innerRadius, float outerRadius, float radius, float arc, bool nearToFar, out Vector2 foundPos)
    {
        Vector2 direction = searchDir.LengthSquared() < Util.EPSILON ? Vector2.UnitY : Vector2.Normalize(searchDir);
        float outer = outerRadius - OUTER_MARGIN;
        int rings = Math.Max(Maths.Round((outer - innerRadius) / radius + .5f), 0);
        float step = rings > 0 ? (outer - innerRadius) / rings : 0;
        int sectors = nearToFar ? 1 : Maths.Round(arc / SECTOR_ARC);
        for (int sector = 0; sector < sectors; sector++)
        {
            float halfWidth = arc / 2 / sectors;
            for (int ring = 0; ring <= rings; ring++)
            {
                float distance = nearToFar ? innerRadius + step * ring : outer - step * ring;
                if (SearchRing(targetPos, direction, distance, radius, sector * halfWidth, (sector + 1) * halfWidth, out foundPos))
                {
                    Core.DebugUtil.DrawCircle(
                        BraskDebugOptions.DrawPathfinding, Util.Vector2To3(foundPos, .1f), radius, Color.White, DEBUG_DRAW_DURATION);
                    return true;
                }
            }
        }

        foundPos = Vector2.Zero;
        return false;
    }

    private static bool SearchRing(Vector2 center, Vector2 direction, float distance, float radius, float fromAngle, float toAngle, out Vector2 spot)
    {
        spot = center;
        if (distance < Util.EPSILON)
            return s_Test.IsFree(spot);

        // Neighbouring circles just touch; a ring smaller than the circle has room for its first angle only.
        float step = radius > distance ? float.PositiveInfinity : 2 * Util.ASin(radius / distance);
        for (float angle = fromAngle; angle < toAngle; angle += step)
        {
            spot = center + Util.Rotate2D(direction, float.DegreesToRadians(angle)) * distance;
            if (s_Test.IsFree(spot))
                return true;
            spot = center + Util.Rotate2D(direction, float.DegreesToRadians(-angle)) * distance;
            if (angle >= Util.EPSILON && s_Test.IsFree(spot))
                return true;
        }

        return false;
    }

    /// <summary>Walks back from the first unit in the way, or from the full distance, until the unit fits.</summary>
    private static bool Probe(Unit unit, Vector3 direction, float distance, out Vector2 spot)
    {
        Vector3 origin = unit.GetPosition();
        UnitQuery query = UnitManager.GetQuery();
        query.SetCapsule(origin, direction, PROBE_LENGTH, PROBE_RADIUS);
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        query.AddIgnoreID(unit.GetID());
        if (query.SortedQuery(origin, 1) is [var nearest, ..])
            distance = MathF.Min(distance, Util.DistanceXZ(origin, nearest.GetRootPosition()));

        float radius = unit.GetHitBoxRadius();
        do
        {
            spot = Util.Vector3To2(origin + direction * distance);
            if (CheckPosition(spot, radius, unit.GetID(), unit.GetData().m_DeployElement))
                return true;
            distance -= radius + PROBE_GAP;
        }
        while (distance > 0);
        return false;
    }
}
