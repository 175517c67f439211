/*
 * Watches a battle from within and counts figures that are drawn where they should not be. After
 * each frame it looks for leaps, and at intervals it compares the soldiers on the ground with the
 * solid buildings and with each other. The hulls of vehicles are turned rectangles seen from
 * above, while people are points. The totals grow until GetFigures reads them, so it is called
 * after the fight.
 */
using Ironvale.Game.UI;

namespace Ironvale.Bench.Battle;

/// <summary>Counts figures that are drawn within buildings, even falling ones, and within the hulls of vehicles.</summary>
internal sealed class BodyMeter : Behaviour
{
    /// <summary>
    /// Seconds between two counts of overlaps, as these compare many pairs.
    /// </summary>
    private const float INTERVAL = .5f;

    /// <summary>Factor of a vehicle's size within which others seem to touch it.</summary>
    private const float TOUCHED = 1.1f;

    /// <summary>Metres by which a figure that has landed may be drawn farther aside than in the frame before.</summary>
    private const float LEAP = .8f;

    /// <summary>
    /// How often each fault was seen, by its text as Note writes it.
    /// </summary>
    private readonly Dictionary<string, int> m_Faults = [];
    /// <summary>
    /// The shift aside in the last frame, and the time after which a change of it counts as a leap.
    /// </summary>
    private readonly Dictionary<Unit, (Vector3 Shift, double Landed)> m_Shifts = [];
    private float m_Pause;
    private int m_Figures, m_InBuildings, m_PeopleInVehicles, m_VehiclesInVehicles, m_Leaps;

    /// <summary>After the figures have been placed.</summary>
    public override int Order => 1000;

    public Figures GetFigures() => new(
        m_Figures, m_InBuildings, m_PeopleInVehicles, m_VehiclesInVehicles, m_Leaps,
        string.Join("; ", m_Faults.OrderByDescending(static fault => fault.Value).Take(5).Select(static fault => $"{fault.Key} x{fault.Value}")));

    protected override void AfterFrame()
    {
        if (!BattleTimer.IsBattleStarted() || UnitManager.Get() is not { } units)
            return;
        SoldierUnit[] soldiers = [.. units.GetUnitList().OfType<SoldierUnit>().Where(IsOnGround)];
        // HasLeapt also stores the new shift, so it must run for all soldiers in each frame, ahead
        // of the pause below. Otherwise it would compare shifts that are many frames apart.
        m_Leaps += soldiers.Count(HasLeapt);
        m_Pause -= Time.Step;
        if (m_Pause > 0)
            return;
        m_Pause = INTERVAL;
        BuildingUnit[] buildings = [.. units.GetUnitList().OfType<BuildingUnit>().Where(static building => building.IsSolid)];
        // Adds the soldiers anew at each count: 20 soldiers over 10 counts make 200 figures, the
        // base for judging the other totals.
        m_Figures += soldiers.Length;
        for (int i = 0; i < soldiers.Length; i++)
        {
            SoldierUnit soldier = soldiers[i];
            // The first building found is enough, so a soldier adds at most one here in each
            // count.
            if (Array.Find(buildings, building => Contains(building, soldier.GetDrawnPosition())) is { } inside)
                m_InBuildings += Note(soldier, inside);
            // Starting behind the soldier takes each pair once. Two people are not compared, as
            // neither has a hull.
            foreach (SoldierUnit other in soldiers.Skip(i + 1).Where(other => !BraskUtil.IsHuman(soldier) || !BraskUtil.IsHuman(other)))
            {
                if (!Overlap(soldier, other))
                    continue;
                if (BraskUtil.IsHuman(soldier) || BraskUtil.IsHuman(other))
                    m_PeopleInVehicles += Note(soldier, other);
                else
                    m_VehiclesInVehicles += Note(soldier, other);
            }
        }
    }

    /// <summary>
    /// A unit without the underground action yields null, which differs from true, so it counts as
    /// being on the ground.
    /// </summary>
    private static bool IsOnGround(Unit unit) =>
        !unit.GetHealth().IsDead() && !unit.IsInVehicle() && unit.GetPathing() != null && unit.GetData().m_MoveType != MoveType.Air
        && unit.GetAction<UnderGroundAction2>()?.IsActive != true;

    /// <summary>
    /// A unit seen for the first time is compared with its own shift, so it cannot leap, and its
    /// landing time is fixed then. Later, a change from .2 to 1.1 metres along one line is a leap
    /// of .9, but not before it has landed.
    /// </summary>
    private bool HasLeapt(Unit unit)
    {
        Vector3 shift = unit.GetDrawShift() with { Y = 0 };
        (Vector3 before, double landed) = m_Shifts.GetValueOrDefault(unit, (shift, Time.Now + SquadArrival.JUMP_SECONDS));
        m_Shifts[unit] = (shift, landed);
        return Time.Now > landed && Vector3.Distance(shift, before) > LEAP;
    }

    /// <summary>
    /// Treats the building as a box along the axes of the world and ignores height. With dimensions
    /// of 6 by 4, a place 2.9 metres off in X and 1.9 in Z is inside; one exactly on the edge is
    /// not.
    /// </summary>
    private static bool Contains(BuildingUnit building, Vector3 place)
    {
        Vector3 apart = place - building.GetGridPosition();
        Vector2 half = building.GetDimensions() / 2;
        return MathF.Abs(apart.X) < half.X && MathF.Abs(apart.Z) < half.Y;
    }

    private static bool Overlap(Unit one, Unit other)
    {
        (Vector2 Middle, Vector2 Ahead, Vector2 Half) a = GetHull(one), b = GetHull(other);
        // Each call tries the two directions of its first hull, so both orders are needed:
        // rectangles overlap if none of the four directions separates them.
        return !AreApart(a, b) && !AreApart(b, a);
    }

    /// <summary>Whether one of the first hull's sides separates them.</summary>
    private static bool AreApart((Vector2 Middle, Vector2 Ahead, Vector2 Half) one, (Vector2 Middle, Vector2 Ahead, Vector2 Half) other)
    {
        Vector2 apart = other.Middle - one.Middle, side = new(-one.Ahead.Y, one.Ahead.X), otherSide = new(-other.Ahead.Y, other.Ahead.X);
        return MathF.Abs(Vector2.Dot(apart, one.Ahead)) > one.Half.Y + Reach(one.Ahead) || MathF.Abs(Vector2.Dot(apart, side)) > one.Half.X + Reach(side);

        // Half of the other hull's extent along the axis. A square with halves of 1, turned by 45
        // degrees, reaches .71 + .71 = 1.41.
        float Reach(Vector2 axis) => MathF.Abs(Vector2.Dot(axis, other.Ahead)) * other.Half.Y + MathF.Abs(Vector2.Dot(axis, otherSide)) * other.Half.X;
    }

    /// <summary>Of people, only the middle counts: they may touch a vehicle.</summary>
    private static (Vector2 Middle, Vector2 Ahead, Vector2 Half) GetHull(Unit unit)
    {
        Vector3 foot = unit.GetDrawnPosition(), ahead = unit.GetTransform().Forward;
        var middle = new Vector2(foot.X, foot.Z);
        if (BraskUtil.IsHuman(unit) || unit.Object.GetBelow<SkinnedRenderer>() is not { Model.Whole.Bounds: var box })
            return (middle, Vector2.UnitY, Vector2.Zero);
        // X holds half the width and Y half the length along Ahead, the order that AreApart relies
        // on. A box of 2 by 4 at scale 1 gives 1.1 and 2.2.
        return (middle, Vector2.Normalize(new Vector2(ahead.X, ahead.Z)), new Vector2(box.Size.X, box.Size.Z) * (unit.GetDrawScale() * TOUCHED / 2));
    }

    /// <summary>
    /// Returns 1 so that the caller can record the fault and raise its own counter in one
    /// statement.
    /// </summary>
    private int Note(Unit one, Unit other)
    {
        string fault = $"{one.GetData().m_FullName} in {other.GetData().m_FullName}{(other.GetHealth().IsDead() ? " (falling)" : "")}";
        m_Faults[fault] = m_Faults.GetValueOrDefault(fault) + 1;
        return 1;
    }

    internal sealed record Figures(int Count, int InBuildings, int PeopleInVehicles, int VehiclesInVehicles, int Leaps, string Most);
}
