namespace Ironvale.Game.UI;

/// <summary>Shows the opponent's base between the panels of a screen.</summary>
internal static class BattleView
{
    /// <summary>Metres from the centres of the outer buildings to the panels, for their walls.</summary>
    private const float MARGIN = 3;

    /// <summary>Fraction of the free part, around its centre, in which a landing place is easy to see.</summary>
    private const float CLEAR_SHARE = .75f;

    /// <summary>As <see cref="CLEAR_SHARE"/>: where one can still be seen.</summary>
    private const float SEEN_SHARE = .88f;

    /// <summary>Of a large base, the first view rather shows more, though half covered or cut off, than less.</summary>
    private const float COVERED_COST = .3f, CUT_COST = .3f;

    /// <summary>
    /// How much farther away than later the first view may be: for a moment, the whole base should be free above the cards.
    /// </summary>
    private const float BEYOND = 1.65f;

    /// <summary>What the headquarters counts, compared with another building, a place to land, and one where somebody lands.</summary>
    private const float HEADQUARTERS_WEIGHT = 15, GROUND_WEIGHT = 6, LANDING_WEIGHT = 30;

    /// <summary>From the middle of a squad that lands to the panels: for itself, and towards the viewer for those who land behind it.</summary>
    private const float LANDING_ROOM = 5.5f, FOLLOWERS_ROOM = 11;

    /// <summary>How far the first view moves from the middle of the base to a squad that lands.</summary>
    private const float LANDING_SHARE = .6f;

    /// <param name="free">The part of the screen without panels, in pixels.</param>
    public static void ShowBase(Rect free)
    {
        Frame(free, []);
        TopDownCameraManager.GlideIn();
    }

    /// <summary>Also shows a place to land. Where the base alone leaves none in sight, it is the one for which the view has to move least.</summary>
    /// <inheritdoc cref="ShowBase"/>
    public static void ShowBaseAndLanding(Rect free)
    {
        Frame(free, []);
        Vector3[] landing = DeployZoneManager.Get()!.FindLandingGround(GetDistance, CLEAR_SHARE);
        if (IsFartherOut(CLEAR_SHARE))
            Frame(free, landing);
        Tidy(landing, GROUND_WEIGHT);

        // In a narrow window, the buildings may push it out.
        if (IsFartherOut(SEEN_SHARE))
            Frame(free, landing);
        TopDownCameraManager.GlideIn();

        bool IsFartherOut(float share) => landing.Length > 0 && GetDistance((landing[0] + landing[^1]) / 2) > share;

        float GetDistance(Vector3 place)
        {
            Vector3 seen = BraskUtil.GetMainCamera()!.ToScreen(place);
            Vector2 way = Vector2.Abs(new Vector2(seen.X, seen.Y) - free.Center) / free.Size;
            return 2 * MathF.Max(way.X, way.Y);
        }
    }

    /// <summary>Shows the base with the place where somebody lands.</summary>
    /// <inheritdoc cref="ShowBase"/>
    public static void ShowBaseAndLanding(Rect free, Vector3 place)
    {
        Vector3 right = BraskUtil.GetMainCamera()!.Transform.Right, away = Vector3.Cross(right, Vector3.UnitY);
        Vector3 across = right * LANDING_ROOM, along = away * LANDING_ROOM;
        Frame(free, [place, place - across, place + across, place - along, place + along], landingLeads: true);
        float half = (LANDING_ROOM + FOLLOWERS_ROOM) / 2;
        Vector3 middle = place + away * (LANDING_ROOM - half), corner = (right + away) * half;
        Tidy([middle - corner, middle + corner], LANDING_WEIGHT);
        TopDownCameraManager.GlideIn();
    }

    /// <param name="landingLeads">Whether the landing place is more important than the headquarters where the widest view can't show both.</param>
    private static void Frame(Rect free, Vector3[] landing, bool landingLeads = false)
    {
        BuildingUnit[] buildings = [.. FindBuildings().OrderByDescending(IsHeadquarters)];
        if (buildings is not [var headquarters, .. var others])
            return;
        Vector3 middle = buildings.Aggregate(Vector3.Zero, static (sum, building) => sum + building.GetPosition()) with { Y = 0 } / buildings.Length;
        if (landingLeads)
            middle = Vector3.Lerp(middle, landing[0], LANDING_SHARE);
        Vector3[] outline = GetOutline(headquarters), essential = landingLeads ? [.. landing, .. outline] : [.. outline, .. landing];
        TopDownCameraManager.Frame([.. essential, .. others.SelectMany(GetOutline)], MARGIN, free, essential.Length, middle, BEYOND);
    }

    /// <summary>Moves the buildings and the landing out from under the panels, where that is possible.</summary>
    /// <param name="landing">Points around the middle of the landing ground, or none.</param>
    /// <param name="weight">What that ground counts, compared with a building.</param>
    private static void Tidy(Vector3[] landing, float weight)
    {
        Vector3 middle = landing.Aggregate(Vector3.Zero, Vector3.Add) / Math.Max(landing.Length, 1);
        float width = MathF.Sqrt(2) * landing.Select(corner => Vector3.Distance(corner, middle)).DefaultIfEmpty().Max();
        FollowedFigure ground = new(middle, width, 0, landing.Length > 0 ? weight : 0);
        FollowedFigure[] buildings = [.. FindBuildings().Select(GetFigure)];
        Vector3 home = buildings.Aggregate(Vector3.Zero, static (sum, building) => sum + building.Foot) / Math.Max(buildings.Length, 1);
        TopDownCameraManager.Tidy([.. buildings, ground], BarCover.FindPanels(), COVERED_COST, CUT_COST, middle: home);

        static FollowedFigure GetFigure(BuildingUnit building) => new(
            building.GetPosition(), building.GetDimensions().Length(), building.GetExtents().Y,
            IsHeadquarters(building) ? HEADQUARTERS_WEIGHT : 1);
    }

    private static IEnumerable<BuildingUnit> FindBuildings() =>
        UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>().Where(static building => !BraskUtil.IsWall(building));

    private static bool IsHeadquarters(BuildingUnit building) => building.GetBuildingData()?.IsHQ() == true;

    /// <returns>The ground that the building stands on, and the ground that its roof hides.</returns>
    private static Vector3[] GetOutline(BuildingUnit building)
    {
        Vector3 place = building.GetPosition(), view = BraskUtil.GetMainCamera()!.Transform.Forward;
        return [place, place + (Vector3.UnitY - view / view.Y) * building.GetExtents().Y];
    }
}
