namespace Ironvale.Game.UI;

/// <summary>
/// The figures and buildings to which a bar would seem to belong instead of its owner: their faces, their tops, where their own bars would be, and
/// the whole headquarters for their defenders. The bars of buildings, and signs of nobody, also keep off the bodies of the player's people.
/// </summary>
internal static class MarkObstacles
{
    /// <summary>Where a face is, and its width and height, as fractions of the figure's height.</summary>
    private const float FACE_MIDDLE = .74f, FACE_WIDTH = .5f, FACE_HEIGHT = .46f;

    /// <summary>
    /// What hats, and the ring below the feet, add to the height of a body, and how wide it is with what the hands hold, as fractions of it.
    /// A bar on the ring would seem to be that of who stands there.
    /// </summary>
    private const float HAT = .25f, FEET = .42f, BODY_WIDTH = .8f;

    /// <summary>The share of a face that may be covered and is not missed.</summary>
    private const float LITTLE = .08f;

    /// <summary>A flyer's body, as a fraction of its drawn width: between rotors and wings, a bar is no nuisance.</summary>
    private const float FLYER_WIDTH = .7f;

    /// <summary>Metres above a flyer's hull for its rotor and its own bar.</summary>
    private const float BAR_ROOM = 2.6f;

    /// <summary>Metres. Birds are too small to be mistaken.</summary>
    private const float LEAST_FLYER = 1;

    /// <summary>The room for a bar with its signs above a figure or building, as fractions of the window's height.</summary>
    private const float BAR_WIDTH = .12f, BAR_HEIGHT = .045f;

    /// <summary>What it costs to cover them with the whole bar, or a whole face with a part of it, as in <see cref="MarkLayout"/>.</summary>
    private const float FACE_COST = 150, BODY_COST = 200, FLYER_COST = 300, HOME_COST = 50;

    /// <summary>The same for a body that the bar of a squad in danger covers. It would rather do so than leave its owner.</summary>
    private const float LEAST_BODY_COST = 60;

    /// <summary>What it costs to be nearer to somebody else's top than to that of the owner.</summary>
    private const float MISTAKEN_COST = 25;

    /// <summary>What it costs to hide a building, in figures that are hidden.</summary>
    private const float BUILDING_SHARE = .4f;

    private static readonly List<Figure> s_Figures = [];

    /// <summary>Those that the mark which is being placed could reach.</summary>
    private static readonly List<Figure> s_Near = [];
    private static long s_Frame = -1;

    static MarkObstacles() => Host.OnReset(static () =>
    {
        s_Figures.Clear();
        s_Near.Clear();
        s_Frame = -1;
    });

    /// <summary>Looks through all soldiers and buildings, once in a frame.</summary>
    public static void Find()
    {
        if (s_Frame == Time.FrameCount)
            return;
        s_Frame = Time.FrameCount;
        s_Figures.Clear();
        if (!FigureLook.IsSeen || Camera.Main is not { } camera || UnitManager.Get() is not { } units)
            return;
        foreach (SoldierUnit? unit in units.GetAllSoldiers())
        {
            if (unit == null || unit.GetHealth().IsDead())
                continue;
            if (unit.GetData().m_MoveType == MoveType.Air && unit.GetExtents().Y > LEAST_FLYER)
                s_Figures.Add(GetFlyer(unit, camera));
            else if (BraskUtil.IsHuman(unit) && !unit.IsInVehicle())
                s_Figures.Add(GetPerson(unit, camera));
            else if (!BraskUtil.IsHuman(unit) && unit.GetData().m_MoveType != MoveType.Air)
                s_Figures.Add(new Figure(unit, FigureKind.Vehicle, GetBody(unit, camera), default));
        }

        foreach (BuildingUnit? building in units.GetAllBuildings())
        {
            if (building != null && !building.GetHealth().IsDead() && !BraskUtil.IsWall(building))
                s_Figures.Add(GetBuilding(building, camera));
        }
    }

    /// <summary>Whether somebody else than the owner is seen to stand, drive or fly there. Of those behind a building, there is only an outline.</summary>
    public static bool IsOnFigure(Rect sign, Unit? owner = null)
    {
        Find();
        return s_Figures.Exists(figure => figure.Kind is not (FigureKind.Building or FigureKind.Headquarters)
            && figure.Unit != owner && figure.Body.Overlaps(sign) && figure.Unit.Get<FigureLook>()?.IsBehindBuilding != true);
    }

    /// <summary>Whether something covers the face of the player's leader, as of the last look.</summary>
    public static bool IsOnOwnLeader(Rect bar)
    {
        foreach (Figure figure in s_Figures)
        {
            if (figure.Kind == FigureKind.Person && GetShare(figure.Face, bar) > LITTLE && figure.Unit.GetTeam() == Team.Attacker
                && figure.Unit.GetData() is SoldierData card && card.IsLeader())
                return true;
        }

        return false;
    }

    /// <summary>Returns how many figures, and bars of figures and damaged buildings, something there would hide. Buildings themselves count for less.</summary>
    public static float CountHidden(Rect area)
    {
        Find();
        float hidden = 0, width = BAR_WIDTH * Display.Height, height = BAR_HEIGHT * Display.Height;
        foreach (Figure figure in s_Figures)
        {
            bool isBuilding = figure.Kind is FigureKind.Building or FigureKind.Headquarters;
            hidden += GetShare(figure.Body, area) * (isBuilding ? BUILDING_SHARE : 1);
            if (!isBuilding || !figure.Unit.GetHealth().IsHealthFull())
                hidden += GetShare(new Rect(figure.Top.X - width / 2, figure.Top.Y, width, height), area);
        }

        return hidden;
    }

    /// <summary>Whether another building that somebody aims at is seen there.</summary>
    public static bool IsOnEmbattled(Rect sign, Unit owner)
    {
        Find();
        return s_Figures.Exists(figure => figure.Unit is BuildingUnit { IsEmbattled: true } && figure.Unit != owner && figure.Body.Overlaps(sign));
    }

    /// <summary>Returns where a unit is seen, in pixels, down to the near edge of the ground that it takes.</summary>
    public static Rect GetBody(Unit unit, Camera camera)
    {
        float width = unit is BuildingUnit building ? building.GetDimensions().X : unit.GetDrawWidth();
        Rect body = GetBody(unit, camera, width, unit.GetExtents().Y * unit.GetDrawScale());
        Vector3 towards = Vector3.Normalize(camera.Transform.Forward with { Y = 0 });
        float low = camera.ToScreen(unit.GetDrawnPosition() - towards * (width / 2)).Y;
        return body with { Y = low, Height = body.Top - low };
    }

    /// <summary>Returns where the bar of somebody would be, in pixels; null if panels or the edges of the window hide them.</summary>
    public static Vector2? FindTop(Unit unit)
    {
        foreach (Figure figure in s_Figures)
        {
            if (figure.Unit == unit)
                return BarCover.IsHidden(figure.Body) ? null : figure.Top;
        }

        return null;
    }

    /// <summary>Call it before the places of a mark are rated.</summary>
    public static void GatherNear(MarkPlace mark, Vector2 reach)
    {
        Rect home = mark.Home, all = new(home.X - reach.X, home.Y - reach.Y, home.Width + 2 * reach.X, home.Height + 2 * reach.Y);
        s_Near.Clear();
        foreach (Figure figure in s_Figures)
        {
            if (figure.Unit != mark.Owner && (figure.Body.Overlaps(all) || all.Contains(figure.Top)))
                s_Near.Add(figure);
        }
    }

    /// <returns>What it costs that the mark covers others there, or seems to be theirs.</returns>
    public static float Rate(MarkPlace mark, Rect area)
    {
        float cost = 0, way = Vector2.Distance(area.Center, new Vector2(mark.Home.Center.X, mark.Home.Y));
        bool isMistaken = false;
        foreach (Figure figure in s_Near)
        {
            isMistaken |= figure.Kind != FigureKind.Headquarters && Vector2.Distance(area.Center, figure.Top) < way;
            cost += figure.Kind switch
            {
                FigureKind.Person => FACE_COST * MathF.Max(GetShare(area, figure.Face), GetShare(figure.Face, area)) + GetBodyCost(mark, figure.Unit) * GetShare(area, figure.Body),
                FigureKind.Flyer => figure.Unit.GetTeam() == mark.Owner?.GetTeam() ? 0 : FLYER_COST * GetShare(area, figure.Body),
                FigureKind.Headquarters => mark.Owner?.GetTeam() == Team.Attacker ? 0 : HOME_COST * GetShare(area, figure.Body),
                _ => 0,
            };
        }

        return cost + (isMistaken ? MISTAKEN_COST : 0);
    }

    /// <returns>How much of the area the other one covers.</returns>
    public static float GetShare(Rect area, Rect other)
    {
        Rect common = area.Intersect(other);
        return common.Width * common.Height / (area.Width * area.Height);
    }

    private static float GetBodyCost(MarkPlace mark, Unit unit) =>
        mark.Rank == BarRank.Calling ? LEAST_BODY_COST : mark.Owner is null or BuildingUnit && unit.GetTeam() == Team.Attacker ? BODY_COST : 0;

    private static Figure GetPerson(Unit unit, Camera camera)
    {
        float height = unit.GetDrawHeight();
        Vector3 middle = unit.GetDrawnPosition() + Vector3.UnitY * (height * FACE_MIDDLE);
        Vector3 half = (camera.Transform.Right * FACE_WIDTH + camera.Transform.Up * FACE_HEIGHT) * (height / 2);
        Vector3 low = camera.ToScreen(middle - half), high = camera.ToScreen(middle + half);
        var face = new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
        float foot = camera.ToScreen(unit.GetDrawnPosition()).Y, tall = face.Top - foot, wide = tall * BODY_WIDTH;
        return new Figure(unit, FigureKind.Person, new Rect(face.Center.X - wide / 2, foot - tall * FEET, wide, tall * (1 + HAT + FEET)), face);
    }

    private static Figure GetFlyer(Unit unit, Camera camera)
    {
        float width = unit.GetDrawWidth() * FLYER_WIDTH, height = unit.GetExtents().Y * unit.GetDrawScale() + BAR_ROOM;
        return new Figure(unit, FigureKind.Flyer, GetBody(unit, camera, width, height), default);
    }

    private static Figure GetBuilding(BuildingUnit building, Camera camera)
    {
        bool isHome = building.GetBuildingData()?.IsHQ() == true;
        return new Figure(building, isHome ? FigureKind.Headquarters : FigureKind.Building,
            GetBody(building, camera, building.GetDimensions().X, building.GetExtents().Y), default);
    }

    private static Rect GetBody(Unit unit, Camera camera, float width, float height)
    {
        Vector3 foot = unit.GetDrawnPosition(), low = camera.ToScreen(foot), top = camera.ToScreen(foot + Vector3.UnitY * height);
        float half = camera.ToScreen(foot + camera.Transform.Right * (width / 2)).X - low.X;
        return new Rect(low.X - half, low.Y, 2 * half, top.Y - low.Y);
    }

    private enum FigureKind
    {
        Person,
        Vehicle,
        Flyer,
        Building,
        Headquarters,
    }

    private readonly record struct Figure(Unit Unit, FigureKind Kind, Rect Body, Rect Face)
    {
        /// <summary>Where its own bar would be.</summary>
        public Vector2 Top => new(Body.Center.X, Body.Top);
    }
}
