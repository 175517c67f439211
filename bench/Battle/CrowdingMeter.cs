using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Battle;

/// <summary>How well the soldiers on the screen can be told apart, over a whole film, and how much they shuffle to that end.</summary>
internal sealed class CrowdingMeter
{
    private const double INTERVAL = .5;

    /// <summary>A figure that one nearer to the viewer covers by more than this fraction is hard to tell from it.</summary>
    private const float COVERED = .2f, TOUCHED = .03f;

    /// <summary>The hidden fraction of an outline that one notices, and from which on one can't tell who that is.</summary>
    private const float MERGED = .08f, HALF_LOST = .25f;

    /// <summary>Width of a person with their weapons, and depth of their body, as fractions of their height.</summary>
    private const float SLENDERNESS = .7f, DEPTH = .12f;

    /// <summary>
    /// Fraction of a person's height that is their head, the fraction of it that may be covered, and the fraction of their width that is best free
    /// beside them.
    /// </summary>
    private const float HEAD = .4f, HIDDEN = .1f, ELBOW_ROOM = .6f;

    /// <summary>Widths of its body at which a figure is drawn too far from its own place.</summary>
    private const float STRAYED = 1.6f;

    /// <summary>Half of the width of a person's body without arms, as a fraction of their height.</summary>
    private const float CHEST = .2f;

    /// <summary>Metres at which one fights hand to hand, and from which on such a blow seems to miss a wall.</summary>
    private const float ARMS_LENGTH = 2, MISSED = 2.2f;

    /// <summary>
    /// The fraction of a person's height that arm and weapon reach, and the metres that may be missing to the target before a blow seems to miss.
    /// </summary>
    private const float REACH = .6f, SHORT = .5f;

    /// <summary>Width and depth of a vehicle's body, as a fraction of the widest extent of its model.</summary>
    private const float HULL = .7f;

    /// <summary>The same for a flyer, whose wings hide others too.</summary>
    private const float WINGS = .9f;

    /// <summary>A building of which one figure covers more than this fraction can't be seen well.</summary>
    private const float MASKED = .35f;

    /// <summary>The most that its strikers may hide of a building, or one no longer sees what is fought over.</summary>
    private const float THIRD = 1f / 3;

    /// <summary>Metres from the middle of its ring at which a figure seems to have left it.</summary>
    private const float OFF_RING = .5f;

    /// <summary>Metres by which a figure that has landed may be drawn farther aside than in the frame before.</summary>
    private const float LEAP = .8f;

    /// <summary>Share of the width of their rings at which two are seen as one.</summary>
    private const float HALF = .5f;

    private readonly List<(Unit Unit, Rect Body)> m_Bodies = [];
    private readonly Dictionary<Unit, (Vector3 Shift, double Landed)> m_Shifts = [];
    private readonly Dictionary<string, (int Count, double First)> m_Faults = [];
    private readonly FigureOutlines m_Outlines = new();
    private double m_Next;

    public CrowdingMeter() => HitManager.OnHit += hit => Total += CountBlow(hit);

    public Crowding Total { get; private set; }

    /// <summary>The second in which the most figures touched, and how many.</summary>
    public (double Second, int Touched) Worst { get; private set; }

    /// <summary>Which figures were most often drawn within others, and from when on.</summary>
    public string Faults => string.Join("; ", m_Faults.OrderByDescending(static fault => fault.Value.Count).Take(5)
        .Select(static fault => string.Create(CultureInfo.InvariantCulture, $"{fault.Key} x{fault.Value.Count} from {fault.Value.First:0} s")));

    /// <summary>Call after each frame.</summary>
    public void Look(double elapsed)
    {
        if (Camera.Main is not { } camera || UnitManager.Get() is not { } units)
            return;
        List<SoldierUnit> soldiers = [.. units.GetUnitList().OfType<SoldierUnit>().Where(IsSeen)];
        soldiers.ForEach(soldier => FollowSteps(soldier, elapsed));
        if (elapsed < m_Next)
            return;
        m_Next = elapsed + INTERVAL;
        m_Bodies.Clear();
        m_Bodies.AddRange(soldiers.Select(soldier => ((Unit)soldier, GetBody(soldier, camera))));
        Crowding moment = Count([.. units.GetUnitList().OfType<BuildingUnit>().Where(static building => building.IsSolid)], camera, elapsed);
        Total += moment + CompareOutlines(soldiers, camera, elapsed);
        if (moment.Touched > Worst.Touched)
            Worst = (elapsed, moment.Touched);
    }

    private static bool IsSeen(Unit unit) =>
        !unit.GetHealth().IsDead() && !unit.IsInVehicle() && unit.GetAction<UnderGroundAction2>()?.IsActive != true;

    private static bool IsStanding(Unit unit) => !unit.IsMoving();

    private static bool IsWalker(Unit unit) => unit.CanMove() && unit.GetPathing() != null && unit.GetData().m_MoveType != MoveType.Air;

    /// <summary>Returns where the model is drawn, whatever has moved it there.</summary>
    private static Vector3 GetFoot(Unit unit) =>
        unit.Object.GetBelow<SkinnedRenderer>() is { } model ? model.Transform.Position + model.DrawShift : unit.GetDrawnPosition();

    private static bool IsBesideRing(Unit unit) =>
        Game.Core.Util.DistanceXZ(GetFoot(unit), unit.GetDrawnPosition() + unit.GetSlide()) > OFF_RING && unit.Get<FigureLook>()?.IsLanding == false;

    private static bool IsInWater(Unit unit) =>
        (Shore.IsPointOnWater(unit.GetDrawnPosition()) && !Shore.IsPointOnWater(unit.GetPosition()))
        || (unit.GetData().m_MoveType == MoveType.Land && PondBank.Contains(unit.GetDrawnPosition()));

    private static float GetWidthsAside(Unit unit) =>
        (unit.GetDrawShift() with { Y = 0 }).Length() / (BraskUtil.IsHuman(unit) ? unit.GetDrawHeight() * SLENDERNESS : unit.GetDrawWidth());

    /// <summary>Also those that can't walk, such as turrets, but nobody who is still in the air.</summary>
    private static bool IsOnGround(Unit unit) => unit.GetData().m_MoveType != MoveType.Air && unit.Get<FigureLook>()?.IsLanding != true;

    private static Rect GetBody(Unit unit, Camera camera)
    {
        bool isHuman = BraskUtil.IsHuman(unit);
        Vector3 foot = GetFoot(unit), away = Vector3.Normalize(camera.Transform.Forward with { Y = 0 });
        float height = unit.GetDrawHeight(), hull = unit.GetDrawWidth() * (unit.GetData().m_MoveType == MoveType.Air ? WINGS : HULL);
        away *= (isHuman ? height * DEPTH : hull) / 2;
        Vector3 side = camera.Transform.Right * ((isHuman ? height * SLENDERNESS : hull) / 2);
        Vector3 low = camera.ToScreen(foot - away), top = camera.ToScreen(foot + away + Vector3.UnitY * height);
        float half = camera.ToScreen(foot + side).X - camera.ToScreen(foot).X;
        return new Rect(low.X - half, low.Y, 2 * half, top.Y - low.Y);
    }

    private static Rect GetOutline(BuildingUnit building, Camera camera)
    {
        // From the camera, one looks at a corner of the building.
        const float DIAGONAL = .7f;
        Vector3 foot = building.GetGridPosition(), half = camera.Transform.Right * (building.GetDimensions().X * DIAGONAL);
        Vector3 low = camera.ToScreen(foot - half), top = camera.ToScreen(foot + half + Vector3.UnitY * building.GetExtents().Y);
        return new Rect(low.X, low.Y, top.X - low.X, top.Y - low.Y);
    }

    private static bool Masks(Rect figure, BuildingUnit building, Camera camera)
    {
        if (BraskUtil.IsWall(building))
            return false;
        Rect whole = GetOutline(building, camera);
        Vector2 common = figure.Intersect(whole).Size;
        return figure.Y < whole.Y && common.X * common.Y > MASKED * whole.Size.X * whole.Size.Y;
    }

    /// <summary>Returns the fraction of a building that those before it hide together.</summary>
    private static float GetHiddenShare(BuildingUnit building, IEnumerable<Rect> figures, Camera camera)
    {
        const int SAMPLES = 12;
        Rect whole = GetOutline(building, camera);
        Rect[] before = [.. figures.Where(figure => figure.Y < whole.Y)];
        int hidden = Enumerable.Range(0, SAMPLES * SAMPLES).Count(i =>
        {
            Vector2 point = new Vector2(i % SAMPLES + .5f, i / SAMPLES + .5f) / SAMPLES * whole.Size + new Vector2(whole.X, whole.Y);
            return Array.Exists(before, figure => figure.Contains(point));
        });
        return (float)hidden / (SAMPLES * SAMPLES);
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

    /// <summary>Whether a person is drawn with one of their feet on a building's picture.</summary>
    private static bool IsOnto(Unit unit, BuildingUnit building) =>
        BraskUtil.IsHuman(unit) && !BraskUtil.IsWall(building) && new FigureCover(unit).Judge(building, unit.GetDrawnPosition()).IsOnto;

    /// <summary>Whether a wall cuts through a person.</summary>
    private static bool IsPressed(Unit unit, BuildingUnit building) =>
        BraskUtil.IsHuman(unit) && GetGap(GetFoot(unit), building) < unit.GetDrawHeight() * CHEST;

    private static bool IsOutOfReach(Unit unit) =>
        BraskUtil.IsHuman(unit) && IsStanding(unit) && unit.GetEngageDistance() <= ARMS_LENGTH && unit.GetTarget() is BuildingUnit building
        && BraskUtil.UnitsInRange(unit, building, unit.GetEngageDistance()) && GetGap(unit.GetDrawnPosition(), building) > MISSED;

    /// <summary>Returns the metres between the middle of a figure and a building's walls.</summary>
    private static float GetGap(Vector3 foot, BuildingUnit building)
    {
        Vector3 apart = Vector3.Abs(foot - building.GetGridPosition());
        return Vector2.Max(new Vector2(apart.X, apart.Z) - building.GetDimensions() / 2, Vector2.Zero).Length();
    }

    private void FollowSteps(SoldierUnit soldier, double elapsed)
    {
        Vector3 shift = soldier.GetDrawShift() with { Y = 0 };
        (Vector3 before, double landed) = m_Shifts.GetValueOrDefault(soldier, (shift, Time.Now + SquadArrival.DROP_SECONDS));
        float way = Vector3.Distance(shift, before);
        if (!soldier.IsMoving())
            Total += new Crowding { Steps = way, StandingSeconds = Time.Step };
        if (way > LEAP && Time.Now > landed && IsWalker(soldier))
            Total += new Crowding { Leaps = Note($"{soldier.GetData().m_FullName} leaps", elapsed) };
        m_Shifts[soldier] = (shift, landed);
    }

    /// <summary>At the moment of the hit, wherever the striker has jumped or leant to.</summary>
    private Crowding CountBlow(Hit hit)
    {
        if (hit.giver is not SoldierUnit striker || hit.taker is not { } target || Camera.Main is not { } camera || !BraskUtil.IsHuman(striker)
            || striker.GetEngageDistance() > ARMS_LENGTH || striker.GetCurrentAction() is not BaseAttackAction2 || striker.GetTarget() != target)
            return default;
        Vector3 foot = GetFoot(striker);
        float edge = target is BuildingUnit building ? GetGap(foot, building)
            : Game.Core.Util.DistanceXZ(foot, GetFoot(target)) - (BraskUtil.IsHuman(target) ? target.GetDrawHeight() * CHEST : target.GetDrawWidth() * HULL / 2);
        float gap = MathF.Max(edge - striker.GetDrawHeight() * REACH, 0);
        Rect body = GetBody(striker, camera);
        bool isInto = m_Bodies.Exists(other => other.Unit != striker && other.Unit.Exists() && !other.Unit.GetHealth().IsDead()
            && other.Unit.GetTeam() == striker.GetTeam() && Overlap(GetBody(other.Unit, camera), body) > COVERED);
        return new Crowding { Blows = 1, Short = gap > SHORT ? 1 : 0, Gap = gap, BlowsIntoOthers = isInto ? 1 : 0 };
    }

    private static float Overlap(Rect one, Rect other)
    {
        Vector2 common = one.Intersect(other).Size;
        return common.X * common.Y / MathF.Min(one.Width * one.Height, other.Width * other.Height);
    }

    private int Note(string fault, double elapsed)
    {
        (int count, double first) = m_Faults.GetValueOrDefault(fault, (0, elapsed));
        m_Faults[fault] = (count + 1, first);
        return 1;
    }

    private Crowding CompareOutlines(List<SoldierUnit> soldiers, Camera camera, double elapsed)
    {
        Crowding count = default;
        foreach ((Unit unit, float hidden, Unit? by, bool isJoined) in m_Outlines.Compare(soldiers, camera))
        {
            float behind = unit.Get<FigureLook>()?.HiddenShare ?? 0, unseen = 1 - (1 - hidden) * (1 - behind);
            int lost = hidden > HALF_LOST ? Note($"{unit.GetData().m_FullName} behind {by!.GetData().m_FullName}", elapsed) : 0;
            count += new Crowding
            {
                Drawn = 1,
                Hidden = hidden,
                Joined = isJoined ? 1 : 0,
                Merged = hidden > MERGED ? 1 : 0,
                Lost = lost,
                LostStanding = IsStanding(unit) ? lost : 0,
                ByLeaders = hidden > MERGED && (IsLeader(unit) || IsLeader(by!)) ? 1 : 0,
                BelowFlyers = hidden > MERGED && IsOnGround(unit) && by!.GetData().m_MoveType == MoveType.Air ? 1 : 0,
                Unseen = unseen,
                Missed = unseen > HALF_LOST ? 1 : 0,
            };
        }

        return count;
    }

    private static bool IsLeader(Unit unit) => unit.GetData() is SoldierData soldier && soldier.IsLeader();

    private Crowding CountInVehicles(Unit[] walkers, double elapsed)
    {
        Crowding count = default;
        (Unit Unit, bool IsHuman, FigureHull Hull)[] all = [.. walkers.Select(static unit => (unit, BraskUtil.IsHuman(unit), FigureHull.Of(unit)))];
        foreach (var vehicle in all.Where(static one => !one.IsHuman))
        {
            foreach (var other in all.Where(other => other.Hull.Overlaps(vehicle.Hull)))
            {
                if (!other.IsHuman && other.Unit.GetID() <= vehicle.Unit.GetID())
                    continue;
                int one = Note($"{other.Unit.GetData().m_FullName} in {vehicle.Unit.GetData().m_FullName}", elapsed);
                count += other.IsHuman ? new Crowding { PeopleInVehicles = one } : new Crowding { VehiclesInVehicles = one };
            }
        }

        return count;
    }

    private Crowding CountNear(double elapsed)
    {
        Crowding count = default;
        (Unit Unit, Vector3 Place, float Ring)[] all = [.. m_Bodies.Where(static figure => IsOnGround(figure.Unit))
            .Select(static figure => (figure.Unit, figure.Unit.GetDrawnPosition(), UnitUIBehaviour.GetRingSize(figure.Unit)))];
        for (int i = 0; i < all.Length; i++)
        {
            foreach ((Unit other, Vector3 place, float ring) in all.AsSpan(i + 1))
            {
                float share = Game.Core.Util.DistanceXZ(all[i].Place, place) * 2 / (all[i].Ring + ring);
                if (share >= 1)
                    continue;
                bool isOne = share < HALF;
                count += new Crowding { Near = 1, Coinciding = isOne ? Note($"{all[i].Unit.GetData().m_FullName} at {other.GetData().m_FullName}", elapsed) : 0 };
            }
        }

        return count;
    }

    private Crowding Count(List<BuildingUnit> solid, Camera camera, double elapsed)
    {
        List<BuildingUnit> buildings = solid.FindAll(static building => !building.GetHealth().IsDead());
        Unit[] walkers = [.. m_Bodies.Select(static figure => figure.Unit).Where(IsWalker)];
        (Unit Unit, Unit? By)[] covered =
            [.. m_Bodies.Select(figure => (figure.Unit, FindCover(figure, COVERED))).Where(static pair => pair.Item2 != null)];
        return CountInVehicles(walkers, elapsed) + CountNear(elapsed) + CountOwn(covered) + CountStruck(camera) + CountKnotted(elapsed) + new Crowding
        {
            Figures = m_Bodies.Count,
            Standing = m_Bodies.Count(static figure => IsStanding(figure.Unit)),
            Covered = covered.Length,
            CoveredStanding = covered.Count(static pair => IsStanding(pair.Unit)),
            Touched = m_Bodies.Count(figure => FindCover(figure, TOUCHED) != null),
            Aside = m_Bodies.Sum(static figure => GetWidthsAside(figure.Unit)),
            Strayed = m_Bodies.Count(static figure => GetWidthsAside(figure.Unit) > STRAYED),
            Headless = m_Bodies.Count(HasCoveredHead),
            Cramped = m_Bodies.Count(IsCramped),
            BesideRing = m_Bodies.Count(figure => IsBesideRing(figure.Unit)),
            InWater = walkers.Count(walker => IsInWater(walker) && Note($"{walker.GetData().m_FullName} on the water", elapsed) > 0),
            BySquad = covered.Count(static pair => pair.By!.GetSquad() == pair.Unit.GetSquad()),
            ByFriend = covered.Count(static pair => pair.By!.GetSquad() != pair.Unit.GetSquad() && pair.By.GetTeam() == pair.Unit.GetTeam()),
            ByFoe = covered.Count(static pair => pair.By!.GetTeam() != pair.Unit.GetTeam()),
            Inside = walkers.Count(walker => solid.Exists(building => Hides(building, GetFoot(walker)) < 0
                && Note($"{walker.GetData().m_FullName} in {building.GetData().m_FullName}", elapsed) > 0)),
            Pressed = walkers.Count(walker => solid.Exists(building => IsPressed(walker, building))),
            OutOfReach = walkers.Count(IsOutOfReach),
            Behind = walkers.Count(walker => buildings.Exists(building => Hides(building, walker.GetDrawnPosition()) >= 0)),
            Onto = walkers.Count(walker => buildings.Find(building => IsOnto(walker, building)) is { } roof
                && Note($"{walker.GetData().m_FullName} on {roof.GetData().m_FullName}", elapsed) > 0),
            Before = m_Bodies.Count(figure => buildings.Exists(building => Masks(figure.Body, building, camera))),
        };
    }

    private Crowding CountStruck(Camera camera)
    {
        float[] hidden = [.. m_Bodies.Where(static figure => IsStanding(figure.Unit) && figure.Unit.GetEngageDistance() <= ARMS_LENGTH)
            .GroupBy(static figure => figure.Unit.GetTarget() as BuildingUnit, static figure => figure.Body)
            .Where(static strikers => strikers.Key is { } building && !BraskUtil.IsWall(building))
            .Select(strikers => GetHiddenShare(strikers.Key!, strikers, camera))];
        return new Crowding { Struck = hidden.Length, StruckHidden = hidden.Sum(), StruckLost = hidden.Count(static share => share > THIRD) };
    }

    private Crowding CountKnotted(double elapsed)
    {
        int count = 0;
        (Unit Unit, Rect Body)[] strikers = [.. m_Bodies.Where(static figure =>
            BraskUtil.IsHuman(figure.Unit) && IsStanding(figure.Unit) && figure.Unit.GetTarget() != null)];
        for (int i = 0; i < strikers.Length; i++)
        {
            foreach ((Unit other, Rect body) in strikers.AsSpan(i + 1))
            {
                (Unit one, Rect whole) = strikers[i];
                Vector2 common = body.Intersect(whole).Size;
                if (other.GetSquad() == one.GetSquad() && other.GetTarget() == one.GetTarget() && common.X * common.Y > THIRD * whole.Size.X * whole.Size.Y)
                    count += Note($"{one.GetData().m_FullName} knotted", elapsed);
            }
        }

        return new Crowding { Knotted = count };
    }

    private Crowding CountOwn((Unit Unit, Unit? By)[] covered)
    {
        (Unit Unit, Rect Body)[] own = [.. m_Bodies.Where(static figure => figure.Unit.GetTeam() == Team.Attacker)];
        (Unit Unit, Rect Body)[] inSquads = [.. own.Where(one => BraskUtil.IsHuman(one.Unit)
            && Array.Exists(own, other => other.Unit != one.Unit && other.Unit.GetSquad() == one.Unit.GetSquad()))];
        return new Crowding
        {
            Own = own.Length,
            OwnHidden = own.Sum(static figure => figure.Unit.Get<FigureLook>()?.HiddenShare ?? 0),
            OwnCovered = covered.Count(static pair => pair.Unit.GetTeam() == Team.Attacker),
            OwnBehind = own.Count(static figure => figure.Unit.Get<FigureLook>()?.HiddenShare > THIRD),
            OwnBehindStanding = own.Count(static figure => IsStanding(figure.Unit) && figure.Unit.Get<FigureLook>()?.HiddenShare > THIRD),
            InSquads = inSquads.Length,
            Mixed = inSquads.Count(one => own.Where(other => other.Unit != one.Unit)
                .MinBy(other => Vector2.DistanceSquared(other.Body.Center, one.Body.Center)).Unit.GetSquad() != one.Unit.GetSquad()),
        };
    }

    private bool HasCoveredHead((Unit Unit, Rect Body) figure)
    {
        Rect body = figure.Body, head = body with { Y = body.Top - HEAD * body.Height, Height = HEAD * body.Height };
        return BraskUtil.IsHuman(figure.Unit) && m_Bodies.Exists(other =>
        {
            Vector2 common = other.Body.Intersect(head).Size;
            return other.Unit != figure.Unit && other.Body.Y < body.Y && common.X * common.Y > HIDDEN * head.Width * head.Height;
        });
    }

    /// <summary>Whether somebody is seen beside them, rather than before or behind them, and too near.</summary>
    private bool IsCramped((Unit Unit, Rect Body) figure) => BraskUtil.IsHuman(figure.Unit) && m_Bodies.Exists(other =>
        other.Unit != figure.Unit && BraskUtil.IsHuman(other.Unit)
        && MathF.Abs(other.Body.Center.X - figure.Body.Center.X) < (1 + ELBOW_ROOM) * (other.Body.Width + figure.Body.Width) / 2
        && MathF.Abs(other.Body.Center.Y - figure.Body.Center.Y) < (other.Body.Height + figure.Body.Height) / 4);

    private Unit? FindCover((Unit Unit, Rect Body) figure, float share) => m_Bodies.Find(other =>
    {
        Vector2 common = other.Body.Intersect(figure.Body).Size, whole = figure.Body.Size;
        return other.Unit != figure.Unit && other.Body.Y < figure.Body.Y && common.X * common.Y > share * whole.X * whole.Y;
    }).Unit;
}
