using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Measures how clearly the marks over a battle belong to somebody: health bars and their signs, the star and the pins of beaten squads.</summary>
public sealed class MarkQuality : Behaviour
{
    private const float SECONDS_BETWEEN = .1f;

    /// <summary>What may be covered of a mark, as a fraction of its size.</summary>
    private const float SLIGHTLY = .1f;

    /// <summary>The same for a building or figure behind it.</summary>
    private const float PARTLY = .35f;

    /// <summary>The fraction of a bar that may lie on somebody else's body.</summary>
    private const float BARELY = .2f;

    /// <summary>The fraction of a face that a bar may cover, and the height of the face as one of the head with its hat.</summary>
    private const float GRAZED = .15f, FACE = .65f;

    /// <summary>The fraction of its opacity from which a bar counts.</summary>
    private const float VISIBLE = .5f;

    /// <summary>Pixels around a mark within which another one adds to a pile, and how many others make one.</summary>
    private const float CLOSE = 40;
    private const int PILE = 2;

    /// <summary>Pixels between two looks by which a bar moves off its owner, or back, from which on one sees it.</summary>
    private const float STEP = 3;

    private readonly List<Mark> m_Marks = [];
    private Dictionary<HealthBar2, Vector2> m_Places = [], m_Before = [];
    private float m_Pause;
    private int m_Looks, m_Count, m_Touching, m_Piled, m_OnHome, m_OnOthers, m_Mistaken, m_Moves, m_Changes, m_Alarms, m_Faces, m_OwnHidden, m_Hidden;
    private int m_OnFriends, m_OnFoes;
    private float m_Area;

    /// <summary>After all marks have been placed.</summary>
    public override int Order => 1000;

    public Figures GetFigures() => new(m_Looks, m_Count, m_Area, m_Touching, m_Piled, m_OnHome, m_OnOthers, m_Mistaken, m_Moves, m_Changes, m_Alarms,
        m_Faces, m_OwnHidden, m_Hidden, m_OnFriends, m_OnFoes);

    protected override void AfterFrame()
    {
        m_Pause -= Time.Step;
        if (m_Pause > 0 || !BattleTimer.IsBattleStarted() || VictoryConditions.IsDecided() || BraskUtil.GetMainCamera() is not { } camera)
            return;
        m_Pause += SECONDS_BETWEEN;
        m_Looks++;
        m_Alarms += EndangeredSquad.FindMembers().Any() ? 1 : 0;
        FindMarks();
        (Rect Body, Rect Face, Vector2 Top, Unit Unit)[] others = [.. FindFigures(camera)];
        foreach (Mark mark in m_Marks)
            Rate(mark, others);
        CountOnBodies(camera);
        foreach (SoldierUnit unit in UnitManager.Get()!.GetUnitList().OfType<SoldierUnit>())
            CountFace(unit, camera);
        m_Changes += m_Places.Keys.Count(bar => !m_Before.ContainsKey(bar)) + m_Before.Keys.Count(bar => !m_Places.ContainsKey(bar));
        m_Moves += m_Places.Count(bar => m_Before.TryGetValue(bar.Key, out Vector2 before) && Vector2.Distance(before, bar.Value) > STEP);
        (m_Places, m_Before) = (m_Before, m_Places);
    }

    private void Rate(Mark mark, (Rect Body, Rect Face, Vector2 Top, Unit Unit)[] others)
    {
        m_Count++;
        m_Area += mark.Place.Width * mark.Place.Height;
        m_Touching += m_Marks.Exists(other => other.Owner != mark.Owner && GetShare(mark.Place, other.Place) > SLIGHTLY) ? 1 : 0;
        Rect surroundings = mark.Place.Grow(CLOSE);
        m_Piled += m_Marks.Where(other => other.Owner != mark.Owner && other.Place.Overlaps(surroundings))
            .DistinctBy(static other => other.Owner).Count() >= PILE ? 1 : 0;
        if (mark.Owner == null)
            return;
        m_OnHome += Array.Exists(others, other => other.Unit != mark.Owner && IsHeadquarters(other.Unit) && GetShare(mark.Place, other.Body) > PARTLY) ? 1 : 0;
        m_OnOthers += Array.Exists(others, other => other.Unit != mark.Owner && GetShare(mark.Place, other.Face) > PARTLY) ? 1 : 0;
        Vector2 own = Array.Find(others, other => other.Unit == mark.Owner).Top;
        float way = Vector2.Distance(mark.Place.Center, own);
        m_Mistaken += own != default && Array.Exists(others, other => Vector2.Distance(mark.Place.Center, other.Top) < way) ? 1 : 0;
    }

    /// <summary>Counts the marks that lie on soldiers of either side who aren't their owners.</summary>
    private void CountOnBodies(Camera camera)
    {
        (Unit Unit, Rect Body)[] bodies = [.. UnitManager.Get()!.GetUnitList().OfType<SoldierUnit>()
            .Where(static unit => !unit.GetHealth().IsDead() && !unit.IsInVehicle() && unit.GetData().m_MoveType != MoveType.Air)
            .Select(unit => ((Unit)unit, MarkObstacles.GetBody(unit, camera)))];
        foreach (Mark mark in m_Marks)
        {
            Unit[] covered = [.. bodies.Where(other => other.Unit != mark.Owner && GetShare(mark.Place, other.Body) > BARELY)
                .Select(static other => other.Unit)];
            m_OnFriends += Array.Exists(covered, unit => unit.GetTeam() == mark.Owner?.GetTeam()) ? 1 : 0;
            m_OnFoes += Array.Exists(covered, unit => unit.GetTeam() != mark.Owner?.GetTeam()) ? 1 : 0;
        }
    }

    private void CountFace(SoldierUnit unit, Camera camera)
    {
        if (unit.GetHealth().IsDead() || unit.IsInVehicle() || !BraskUtil.IsHuman(unit) || FindFace(unit, camera) is not { } face || !IsInWindow(face))
            return;
        m_Faces++;
        m_OwnHidden += m_Marks.Exists(mark => mark.Owner == unit && GetShare(face, mark.Place) > GRAZED) ? 1 : 0;
        m_Hidden += m_Marks.Exists(mark => mark.Owner != unit && GetShare(face, mark.Place) > GRAZED) ? 1 : 0;
    }

    /// <summary>Returns where the lower part of the head is drawn, in pixels.</summary>
    private static Rect? FindFace(Unit unit, Camera camera)
    {
        if (unit.Object.GetBelow<SkinnedRenderer>() is not { Model: not null } model)
            return null;
        int head = model.Joints.ToList().FindIndex(static joint => joint.Name == FigureHead.JOINT);
        if (head < 0)
            return null;
        Bounds bounds = model.GetPartBounds(head);
        Vector3 half = (camera.Transform.Right * MathF.Min(bounds.Size.X, bounds.Size.Z) + camera.Transform.Up * bounds.Size.Y) / 2;
        Vector3 low = camera.ToScreen(bounds.Center - half), high = camera.ToScreen(bounds.Center + half);
        return new Rect(low.X, low.Y, high.X - low.X, (high.Y - low.Y) * FACE);
    }

    private void FindMarks()
    {
        m_Marks.Clear();
        m_Places.Clear();
        foreach (HealthBar2 bar in World.All<HealthBar2>())
        {
            Rect place = ((RectTransform)bar.Transform).ScreenRect;
            if (!bar.IsShown || bar.Object.Get<Group>()!.Alpha < VISIBLE || !IsInWindow(place) || bar.Owner is not { } owner)
                continue;
            m_Marks.Add(new Mark(place, owner));
            foreach (string sign in (ReadOnlySpan<string>)["Warning", "Level"])
            {
                if (bar.Transform.Find(sign) is RectTransform { Object.Active: true } part)
                    m_Marks.Add(new Mark(part.ScreenRect, owner));
            }

            m_Places.Add(bar, place.Center - bar.Object.Get<Core.UI.UIWorldAnchor>()!.ScreenPosition);
        }

        foreach (StatusBadge badge in World.All<StatusBadge>())
        {
            Rect place = ((RectTransform)badge.Transform).ScreenRect;
            if (badge.Object.Get<Group>()!.Alpha >= VISIBLE && IsInWindow(place))
                m_Marks.Add(new Mark(place, badge.Owner));
        }

        foreach (HeadquartersMark home in World.All<HeadquartersMark>())
        {
            if (home.Transform.Find("Star") is RectTransform { Object.Active: true } star && IsInWindow(star.ScreenRect))
                m_Marks.Add(new Mark(star.ScreenRect, null));
        }

        foreach (FallenMark pin in World.All<FallenMark>())
        {
            if (pin.Transform.Find("Plate") is RectTransform plate && IsInWindow(plate.ScreenRect))
                m_Marks.Add(new Mark(plate.ScreenRect, null));
        }
    }

    private static IEnumerable<(Rect Body, Rect Face, Vector2 Top, Unit Unit)> FindFigures(Camera camera)
    {
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList().Concat(UnitManager.Get()!.GetAllBuildings()).Distinct())
        {
            if (unit == null || unit.GetHealth().IsDead() || BraskUtil.IsWall(unit))
                continue;
            Rect body = ViewQuality.GetFigure(unit, camera);
            Rect face = unit is BuildingUnit ? default : new Rect(body.X, body.Y + body.Height / 2, body.Width, body.Height / 2);
            yield return (body, face, new Vector2(body.Center.X, body.Top), unit);
        }
    }

    private static bool IsHeadquarters(Unit unit) => (unit as BuildingUnit)?.GetBuildingData()?.IsHQ() == true;

    private static bool IsInWindow(Rect place) => new Rect(0, 0, Display.Width, Display.Height).Contains(place.Center);

    /// <returns>How much of the mark the other one covers.</returns>
    private static float GetShare(Rect mark, Rect other)
    {
        Rect common = mark.Intersect(other);
        return common.Width * common.Height / MathF.Max(mark.Width * mark.Height, 1);
    }

    /// <param name="Looks">How often it looked.</param>
    /// <param name="Count">Marks that were seen then; the others are parts of it.</param>
    /// <param name="Area">Square pixels.</param>
    /// <param name="Touching">Another's mark lies on it.</param>
    /// <param name="Piled">Marks of several others are close to it.</param>
    /// <param name="OnHome">It lies on the headquarters, and isn't theirs.</param>
    /// <param name="OnOthers">It covers somebody else's head.</param>
    /// <param name="Mistaken">It is nearer to the top of another figure or building than to that of its owner.</param>
    /// <param name="Moves">How often a bar moved by itself.</param>
    /// <param name="Changes">How often one appeared or vanished.</param>
    /// <param name="Alarms">In how many looks a squad called for help in red.</param>
    /// <param name="Faces">Those of people that were seen; the next ones are parts of it.</param>
    /// <param name="OwnHidden">Their own bar lies on them.</param>
    /// <param name="Hidden">Another mark lies on them.</param>
    /// <param name="OnFriends">Of the marks: it lies on the body of somebody else of its owner's side.</param>
    /// <param name="OnFoes">Of the marks: it lies on the body of somebody of the other side.</param>
    public readonly record struct Figures(
        int Looks, int Count, float Area, int Touching, int Piled, int OnHome, int OnOthers, int Mistaken, int Moves, int Changes, int Alarms,
        int Faces, int OwnHidden, int Hidden, int OnFriends, int OnFoes)
    {
        public static Figures operator +(Figures one, Figures other) => new(
            one.Looks + other.Looks, one.Count + other.Count, one.Area + other.Area, one.Touching + other.Touching,
            one.Piled + other.Piled, one.OnHome + other.OnHome,
            one.OnOthers + other.OnOthers, one.Mistaken + other.Mistaken, one.Moves + other.Moves, one.Changes + other.Changes,
            one.Alarms + other.Alarms, one.Faces + other.Faces, one.OwnHidden + other.OwnHidden, one.Hidden + other.Hidden,
            one.OnFriends + other.OnFriends, one.OnFoes + other.OnFoes);
    }

    private readonly record struct Mark(Rect Place, Unit? Owner);
}
