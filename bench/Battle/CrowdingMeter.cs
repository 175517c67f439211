using System.Globalization;

namespace Ironvale.Bench.Battle;

/// <summary>How well the soldiers on the screen can be told apart, over a whole film, and how much they shuffle to that end.</summary>
internal sealed class CrowdingMeter
{
    private const double INTERVAL = .5;

    /// <summary>A figure that one nearer to the viewer covers by more than this fraction is hard to tell from it.</summary>
    private const float COVERED = .15f;

    /// <summary>Width of a body with its weapons, as a fraction of its height.</summary>
    private const float SLENDERNESS = .75f;

    private readonly List<(Unit Unit, Rect Body)> m_Bodies = [];
    private readonly Dictionary<Unit, Vector3> m_Shifts = [];
    private double m_Next;
    private int m_Figures, m_Covered, m_Inside, m_Behind;
    private float m_Steps, m_StandingSeconds;

    /// <summary>Call after each frame.</summary>
    public void Look(double elapsed)
    {
        if (Camera.Main is not { } camera || UnitManager.Get() is not { } units)
            return;
        List<SoldierUnit> soldiers = [.. units.GetUnitList().OfType<SoldierUnit>().Where(IsSeen)];
        soldiers.ForEach(FollowSteps);
        if (elapsed < m_Next)
            return;
        m_Next = elapsed + INTERVAL;
        List<BuildingUnit> buildings = [.. units.GetUnitList().OfType<BuildingUnit>().Where(IsSolid)];
        List<SoldierUnit> walkers = soldiers.FindAll(static soldier => soldier.CanMove() && soldier.GetData().m_MoveType != MoveType.Air);
        m_Bodies.Clear();
        m_Bodies.AddRange(soldiers.Select(soldier => ((Unit)soldier, GetBody(soldier, camera))));
        m_Figures += soldiers.Count;
        m_Covered += m_Bodies.Count(IsCovered);
        m_Inside += walkers.Count(soldier => buildings.Exists(building => Hides(building, soldier.GetDrawnPosition()) < 0));
        m_Behind += walkers.Count(soldier => buildings.Exists(building => Hides(building, soldier.GetDrawnPosition()) >= 0));
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"{m_Figures} figures: {(float)m_Covered / m_Figures:P1} covered by others, {(float)m_Inside / m_Figures:P1} in buildings, "
        + $"{(float)m_Behind / m_Figures:P1} behind them; who stands shuffles {m_Steps / m_StandingSeconds:F2} m a second");

    private static bool IsSeen(Unit unit) =>
        !unit.GetHealth().IsDead() && !unit.IsInVehicle() && unit.GetAction<UnderGroundAction2>()?.IsActive != true;

    private static bool IsSolid(BuildingUnit building) => !building.GetHealth().IsDead() && building.GetBuildingData()?.m_Role != BuildingRole.Trap;

    private static Rect GetBody(Unit unit, Camera camera)
    {
        Vector3 foot = unit.GetDrawnPosition();
        float height = unit.Object.GetBelow<SkinnedRenderer>()?.Model?.Whole.Bounds.Size.Y ?? unit.GetExtents().Y;
        Vector3 low = camera.ToScreen(foot), top = camera.ToScreen(foot + Vector3.UnitY * (height * unit.GetDrawScale()));
        float width = (top.Y - low.Y) * SLENDERNESS;
        return new Rect(low.X - width / 2, low.Y, width, top.Y - low.Y);
    }

    /// <summary>Returns a negative number for somebody inside, a positive one if the building hides their chest, and otherwise NaN.</summary>
    private static float Hides(BuildingUnit building, Vector3 place)
    {
        const float CHEST = 1.4f, SOLID_SHARE = .7f;
        Vector2 half = building.GetDimensions() / 2;
        Vector3 foot = building.GetGridPosition(), size = new(half.X, 0, half.Y);
        var walls = new Bounds(foot - size, foot + size with { Y = building.GetExtents().Y });
        if (walls.Contains(place with { Y = foot.Y }))
            return -1;
        float distance = (walls with { Max = walls.Max with { Y = foot.Y + building.GetExtents().Y * SOLID_SHARE } })
            .Hit(place + Vector3.UnitY * CHEST, GameView.TowardsCamera);
        return distance >= 0 ? distance : float.NaN;
    }

    private void FollowSteps(SoldierUnit soldier)
    {
        Vector3 shift = soldier.GetDrawShift() with { Y = 0 };
        if (!soldier.IsMoving() && m_Shifts.TryGetValue(soldier, out Vector3 before))
        {
            m_Steps += Vector3.Distance(shift, before);
            m_StandingSeconds += Time.Step;
        }

        m_Shifts[soldier] = shift;
    }

    private bool IsCovered((Unit Unit, Rect Body) figure) => m_Bodies.Exists(other =>
    {
        Vector2 common = other.Body.Intersect(figure.Body).Size, whole = figure.Body.Size;
        return other.Unit != figure.Unit && other.Body.Y < figure.Body.Y && common.X * common.Y > COVERED * whole.X * whole.Y;
    });
}
