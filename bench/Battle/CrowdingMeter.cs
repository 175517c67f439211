namespace Ironvale.Bench.Battle;

/// <summary>How well the soldiers on the screen can be told apart, over a whole film, and how much they shuffle to that end.</summary>
internal sealed class CrowdingMeter
{
    private const double INTERVAL = .5;

    /// <summary>A figure that one nearer to the viewer covers by more than this fraction is hard to tell from it.</summary>
    private const float COVERED = .2f, TOUCHED = .03f;

    /// <summary>Width of a person with their weapons, and depth of their body, as fractions of their height.</summary>
    private const float SLENDERNESS = .7f, DEPTH = .12f;

    /// <summary>Width and depth of a vehicle's body, as a fraction of the widest extent of its model.</summary>
    private const float HULL = .7f;

    /// <summary>A building of which one figure covers more than this fraction can't be seen well.</summary>
    private const float MASKED = .35f;

    private readonly List<(Unit Unit, Rect Body)> m_Bodies = [];
    private readonly Dictionary<Unit, Vector3> m_Shifts = [];
    private double m_Next;

    public Crowding Total { get; private set; }

    /// <summary>The second in which the most figures touched, and how many.</summary>
    public (double Second, int Touched) Worst { get; private set; }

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
        m_Bodies.Clear();
        m_Bodies.AddRange(soldiers.Select(soldier => ((Unit)soldier, GetBody(soldier, camera))));
        Crowding moment = Count([.. units.GetUnitList().OfType<BuildingUnit>().Where(IsSolid)], camera);
        Total += moment;
        if (moment.Touched > Worst.Touched)
            Worst = (elapsed, moment.Touched);
    }

    private static bool IsSeen(Unit unit) =>
        !unit.GetHealth().IsDead() && !unit.IsInVehicle() && unit.GetAction<UnderGroundAction2>()?.IsActive != true;

    private static bool IsStanding(Unit unit) => !unit.IsMoving();

    private static bool IsSolid(BuildingUnit building) => !building.GetHealth().IsDead() && building.GetBuildingData()?.m_Role != BuildingRole.Trap;

    private static Rect GetBody(Unit unit, Camera camera)
    {
        bool isHuman = BraskUtil.IsHuman(unit);
        Vector3 foot = unit.GetDrawnPosition(), away = Vector3.Normalize(camera.Transform.Forward with { Y = 0 });
        float height = unit.GetDrawHeight(), hull = unit.GetDrawWidth() * HULL;
        away *= (isHuman ? height * DEPTH : hull) / 2;
        Vector3 side = camera.Transform.Right * ((isHuman ? height * SLENDERNESS : hull) / 2);
        Vector3 low = camera.ToScreen(foot - away), top = camera.ToScreen(foot + away + Vector3.UnitY * height);
        float half = camera.ToScreen(foot + side).X - camera.ToScreen(foot).X;
        return new Rect(low.X - half, low.Y, 2 * half, top.Y - low.Y);
    }

    private static bool Masks(Rect figure, BuildingUnit building, Camera camera)
    {
        // From the camera, one looks at a corner of the building.
        const float DIAGONAL = .7f;
        if (BraskUtil.IsWall(building))
            return false;
        Vector3 foot = building.GetGridPosition(), half = camera.Transform.Right * (building.GetDimensions().X * DIAGONAL);
        Vector3 low = camera.ToScreen(foot - half), top = camera.ToScreen(foot + half + Vector3.UnitY * building.GetExtents().Y);
        var whole = new Rect(low.X, low.Y, top.X - low.X, top.Y - low.Y);
        Vector2 common = figure.Intersect(whole).Size;
        return figure.Y < low.Y && common.X * common.Y > MASKED * whole.Size.X * whole.Size.Y;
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
            Total += new Crowding { Steps = Vector3.Distance(shift, before), StandingSeconds = Time.Step };
        m_Shifts[soldier] = shift;
    }

    private Crowding Count(List<BuildingUnit> buildings, Camera camera)
    {
        Unit[] walkers =
            [.. m_Bodies.Select(static figure => figure.Unit).Where(static unit => unit.CanMove() && unit.GetData().m_MoveType != MoveType.Air)];
        (Unit Unit, Unit? By)[] covered =
            [.. m_Bodies.Select(figure => (figure.Unit, FindCover(figure, COVERED))).Where(static pair => pair.Item2 != null)];
        return new Crowding
        {
            Figures = m_Bodies.Count,
            Standing = m_Bodies.Count(static figure => IsStanding(figure.Unit)),
            Covered = covered.Length,
            CoveredStanding = covered.Count(static pair => IsStanding(pair.Unit)),
            Touched = m_Bodies.Count(figure => FindCover(figure, TOUCHED) != null),
            BySquad = covered.Count(static pair => pair.By!.GetSquad() == pair.Unit.GetSquad()),
            ByFriend = covered.Count(static pair => pair.By!.GetSquad() != pair.Unit.GetSquad() && pair.By.GetTeam() == pair.Unit.GetTeam()),
            ByFoe = covered.Count(static pair => pair.By!.GetTeam() != pair.Unit.GetTeam()),
            Inside = walkers.Count(walker => buildings.Exists(building => Hides(building, walker.GetDrawnPosition()) < 0)),
            Behind = walkers.Count(walker => buildings.Exists(building => Hides(building, walker.GetDrawnPosition()) >= 0)),
            Before = m_Bodies.Count(figure => buildings.Exists(building => Masks(figure.Body, building, camera))),
        };
    }

    private Unit? FindCover((Unit Unit, Rect Body) figure, float share) => m_Bodies.Find(other =>
    {
        Vector2 common = other.Body.Intersect(figure.Body).Size, whole = figure.Body.Size;
        return other.Unit != figure.Unit && other.Body.Y < figure.Body.Y && common.X * common.Y > share * whole.X * whole.Y;
    }).Unit;
}
