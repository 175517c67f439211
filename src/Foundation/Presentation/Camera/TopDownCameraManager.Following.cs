namespace Ironvale.Game;

/// <summary>Follows what moves on the ground like a calm camera operator, who starts and stops softly and rests while enough is in view.</summary>
public sealed partial class TopDownCameraManager
{
    /// <summary>The view is as near as it can be without losing more than the rest of this fraction.</summary>
    private const float NEARLY_ALL = .9f;

    /// <summary>
    /// It comes nearer only when the fight has been small for so long, by as many of <see cref="s_Zooms"/> at once at most, and never so near
    /// that it would have lost somebody in that time.
    /// </summary>
    private const float SECONDS_BEFORE_APPROACH = 5;
    private const int APPROACH_STEPS = 2;

    /// <summary>After it has set off, the view doesn't turn back for so long, unless it hides somebody who matters more than others.</summary>
    private const float SECONDS_BEFORE_RETURN = 3;

    /// <summary>It doesn't set off for fewer metres.</summary>
    private const float LEAST_WAY = 1;

    /// <summary>In a larger crowd, only so many of its places are tried as parts of the next view.</summary>
    private const int MOST_TRIED = 64;

    /// <summary>Then, views near the best of these are tried, so many of its heights and widths from each other.</summary>
    private const float FINE_STEP = .05f;

    /// <summary>As far from the present view, in widths and heights of the free part, the view with which most scenes open is searched.</summary>
    public const float OPENING_REACH = .5f;

    /// <summary>What the view must gain to move by its width or height, as a fraction of all weights.</summary>
    private const float TRAVEL_COST = .3f;

    /// <summary>
    /// Its figures come to its middle if it keeps this fraction of them there, and if that is more than so many of its widths or heights away.
    /// </summary>
    private const float ENOUGH = .97f, SLACK = .12f;

    /// <summary>Otherwise it goes back towards the view that shows the most, in steps of this fraction of the way.</summary>
    private const float BACK_STEP = .25f;

    /// <summary>
    /// In how many steps to each side it then moves to uncover the rest, how long they are, in widths and heights, and what that must gain for each.
    /// </summary>
    private const int UNCOVERING_STEPS = 4;
    private const float UNCOVERING_STEP = .03f, UNCOVERING_COST = 12;

    /// <summary>The weight that the view must gain to leave its place for that.</summary>
    private const float LEAST_GAIN = 3;

    /// <summary>In how many strips of the window land is measured.</summary>
    private const int STRIPS = 5;

    /// <summary>Fraction of the window's height between the panels or edges and what is seen at rest, and what may take a few steps.</summary>
    private const float MARGIN = .025f, WALKING_MARGIN = .036f;

    /// <summary>Fraction of the view by which it looks ahead to where the fight will go.</summary>
    private const float LEAD = .34f;

    /// <summary>Fraction of the view that it leaves free around its figures, if they need less, because they will move on.</summary>
    private const float ROOM = .12f;

    /// <summary>How far a fight may lead the view beyond where the player can zoom to.</summary>
    private const float BEYOND = 1.6f;

    /// <summary>The view covers most of its way in three parts of this many in a second, and zooms more slowly.</summary>
    private static readonly Vector3 s_FollowPace = new(3, 1.6f, 3);

    /// <summary>As <see cref="TRAVEL_COST"/>, for the view with which a scene opens.</summary>
    private const float OPENING_TRAVEL_COST = .12f;

    /// <summary>Factors of the usual distance, from which the view chooses the nearest that shows enough.</summary>
    private static readonly float[] s_Zooms = [.8f, .89f, 1, 1.08f, 1.16f, 1.24f, 1.32f, 1.4f, 1.48f, BEYOND];

    /// <summary>As <see cref="s_Zooms"/>, for the view with which a scene opens, and what it must gain to be twice as far away.</summary>
    private static readonly float[] s_OpeningZooms = [1, 1.06f, 1.12f, 1.18f, 1.25f, 1.32f, 1.4f];
    private const float ZOOM_COST = 1;

    /// <summary>The middle of the view, and as its height the camera's distance from there.</summary>
    private Vector3? m_Followed;

    /// <summary>As <see cref="m_Followed"/>: the view with which the scene opened.</summary>
    private Vector3 m_Opening;

    /// <summary>Metres per second.</summary>
    private Vector3 m_FollowSpeed;

    private Vector3 m_FollowPace = s_FollowPace;

    /// <summary>The player's choice, or that of the first view.</summary>
    private float m_UsualDistance;

    /// <summary>Null before <see cref="PreferLand"/>.</summary>
    private LandMap? m_Land;

    /// <summary>In real time.</summary>
    private double m_ApproachTime;

    /// <summary>The farthest of <see cref="s_Zooms"/> that the fight has needed since the view last came nearer or could have.</summary>
    private int m_NeededZoom;

    /// <summary>The last way on which the view has set off, and until when it doesn't turn back, in real time.</summary>
    private Vector3 m_FollowWay;
    private double m_ReturnTime;

    /// <summary>
    /// Glides to the view that has the most of these figures between the panels, by weight, unless the present one is nearly as good, and as
    /// far away as it takes to have enough of them. Those that are cut off or covered count against a view: it shows them or leaves them out.
    /// </summary>
    /// <param name="figures">What is followed.</param>
    /// <param name="heart">What stays near the middle. Without it, the view remains as far away as it is.</param>
    /// <param name="ahead">Where the fight will go: the view leans there as far as it can without losing anybody.</param>
    /// <param name="scenery">What is better left out or shown whole, too, but never worth a view from farther away.</param>
    /// <param name="panels">What covers the screen, in pixels.</param>
    /// <param name="pace">Fraction of the usual pace.</param>
    public static void Follow(
        IReadOnlyList<FollowedFigure> figures, Vector3? heart, Vector3 ahead, IReadOnlyList<FollowedFigure> scenery, IEnumerable<Rect> panels,
        float pace)
    {
        if (Get() is not { m_CameraPositionData: not null } rig || figures.Count == 0)
            return;
        rig.m_FollowPace = s_FollowPace * pace;
        float present = rig.m_Followed?.Y ?? rig.Distance - rig.m_ZoomAdjust;
        rig.Choose([.. figures.Select(rig.Place)], [.. scenery.Select(rig.Place)], heart is { } place ? rig.ToView(place) : null, rig.ToView(ahead),
            heart.HasValue
                ? rig.GetViews(panels, s_Zooms, rig.m_MaxZoom * BEYOND, WALKING_MARGIN)
                : rig.GetViews(panels, [present / rig.m_UsualDistance], present, WALKING_MARGIN));
    }

    /// <summary>Tells where land is: what follows a fight shows no more sea than it must.</summary>
    public static void PreferLand(Func<Vector3, bool> isLand)
    {
        if (Get() is { } rig)
            rig.m_Land = new LandMap(place => isLand(rig.Transform.Right * place.X + rig.Transform.Forward * place.Y));
    }

    /// <summary>
    /// Moves the view with which a scene opens a little, and zooms it out, until as few of these figures as possible are cut off or covered.
    /// </summary>
    /// <param name="figures">What the scene holds.</param>
    /// <param name="panels">What covers the screen, in pixels.</param>
    /// <param name="coveredCost">What a figure costs that a panel covers, as a multiple of its weight.</param>
    /// <param name="cutCost">What one costs that the edge of the window cuts off.</param>
    /// <param name="reach">How far the view may move, in widths and heights of the free part, and zoom out, as a fraction of the distance.</param>
    /// <param name="middle">
    /// What stays near the middle of the free part, if anything does. Then nothing between the lower panels counts as shown.
    /// </param>
    public static void Tidy(
        IEnumerable<FollowedFigure> figures, IEnumerable<Rect> panels, float coveredCost, float cutCost, float reach = OPENING_REACH,
        Vector3? middle = null)
    {
        if (Get() is not { m_CameraPositionData: not null } rig)
            return;
        FollowedArea[] places = [.. figures.Select(rig.Place)];
        float near = rig.Distance, sum = Sum(places);
        Vector2 now = rig.ToView(rig.Transform.Position);
        Vector2? heart = middle is { } place ? rig.ToView(place) : null;
        float[] zooms = Array.FindAll(s_OpeningZooms, zoom => zoom <= 1 + reach);
        float farthest = rig.m_MaxZoom;
        rig.m_UsualDistance = near;
        (rig.Distance, (Vector2 best, _)) = rig.GetViews(panels, zooms, farthest * rig.m_OpeningBeyond, MARGIN)
            .Select(view => (view.Distance, Window: view.Window with
            {
                CoveredCost = coveredCost, CutCost = cutCost, Heart = heart, Ahead = heart ?? default,
                Nearest = heart.HasValue ? view.Window.Nearest : view.Window.All.Low.Y,
            }))
            .Select(view => (view.Distance, Best: Search(places, view.Window, now, reach)))
            .MaxBy(view => view.Best.Weight - ZOOM_COST * sum * (view.Distance / near - 1));
        rig.m_UsualDistance = MathF.Min(rig.Distance, farthest);
        rig.Transform.Position = rig.Transform.Right * best.X + rig.Transform.Forward * best.Y;
        rig.m_Opening = rig.Transform.Position with { Y = rig.Distance };
    }

    /// <summary>Leads the view back to where it was before there was anybody to follow.</summary>
    public static void StopToFollow()
    {
        if (Get() is { m_Followed: not null } rig)
            rig.m_Followed = rig.m_Opening;
    }

    private FollowedArea Place(FollowedFigure figure)
    {
        Vector3 far = m_Camera!.ScreenRay(new Vector2(Display.Width / 2f, Display.Height)).Direction;
        Vector3 near = m_Camera.ScreenRay(new Vector2(Display.Width / 2f, 0)).Direction;
        Vector2 foot = Drop(figure.Foot, near), head = Drop(figure.Foot + Vector3.UnitY * figure.Height, far), half = new(figure.Width / 2);
        return new FollowedArea(new ViewArea(foot - half, Vector2.Max(foot + half, head)), figure.Weight, figure.HidingCost);

        Vector2 Drop(Vector3 point, Vector3 sight) => ToView(point - sight * (MathF.Max(point.Y, 0) / sight.Y));
    }

    /// <param name="scenery">Counts for the place of the view, not for its distance.</param>
    /// <param name="views">What is seen from each distance, the nearest first.</param>
    private void Choose(
        FollowedArea[] figures, FollowedArea[] scenery, Vector2? heart, Vector2 ahead, (float Distance, ViewWindow Window)[] views)
    {
        Vector3 present = m_Followed ?? Transform.Position with { Y = Distance };
        Vector2 middle = ToView(present);
        views = Array.ConvertAll(views, view => (view.Distance, view.Window with { Heart = heart, Ahead = ahead, Land = m_Land }));
        float[] weights = Array.ConvertAll(views, view => FindBest(figures, view.Window, middle, 0).Weight);
        if (weights.Max() <= 0)
            return;
        (float distance, ViewWindow window) = views[ChooseDistance(views, weights, present.Y)];
        Vector2 best = ChooseView([.. figures, .. scenery], window, middle, ahead);
        Vector3 goal = (Transform.Right * best.X + Transform.Forward * best.Y) with { Y = distance };
        Vector3 way = goal - present;
        bool hides = Array.Exists(figures, figure =>
            figure.HidingCost > 1 && window.Hides(figure.Place.Move(-middle)) && !window.Hides(figure.Place.Move(-best)));
        if (way.Length() < LEAST_WAY || (!hides && Time.RealNow < m_ReturnTime && Vector3.Dot(way, m_FollowWay) < 0))
            return;
        m_FollowWay = way;
        m_ReturnTime = Time.RealNow + SECONDS_BEFORE_RETURN;
        m_PanSpeed = -1;
        m_ZoomAdjust = 0;
        m_Followed = goal;
    }

    /// <param name="panels">What covers the screen, in pixels.</param>
    /// <param name="zooms">Factors of the usual distance.</param>
    /// <param name="farthest">The greatest distance, unless the usual one is greater.</param>
    /// <param name="space">Between the panels or edges and what is seen, as a fraction of the window's height.</param>
    private (float Distance, ViewWindow Window)[] GetViews(IEnumerable<Rect> panels, float[] zooms, float farthest, float space)
    {
        float margin = space * Display.Height;
        var screen = new Rect(0, 0, Display.Width, Display.Height);
        ViewArea free = GetReach(FreeView.Grow(-margin)), all = GetReach(screen.Grow(-margin)), outer = GetReach(screen.Grow(margin));
        ViewArea[] covered = [.. panels.Select(panel => GetHidden(panel.Grow(margin)))];
        ViewArea[] strips = GetStrips();
        return Array.ConvertAll(zooms, zoom =>
        {
            float distance = Math.Clamp(m_UsualDistance * zoom, m_MinZoom, MathF.Max(m_UsualDistance, farthest));
            ViewArea[] hidden = Array.ConvertAll(covered, area => area.Scale(distance));
            return (distance, new ViewWindow(free.Scale(distance), all.Scale(distance), outer.Scale(distance), hidden, GetBounds(distance))
            {
                Strips = Array.ConvertAll(strips, strip => strip.Scale(distance)),
            });
        });
    }

    /// <summary>Returns the ground in equally high strips of the window above the lower panels, for each metre of distance.</summary>
    private ViewArea[] GetStrips()
    {
        float low = FreeView.Y, height = (Display.Height - low) / STRIPS;
        return [.. Enumerable.Range(0, STRIPS).Select(strip => GetHidden(new Rect(0, low + strip * height, Display.Width, height)))];
    }

    /// <summary>Returns the ground behind a panel, for each metre of distance.</summary>
    private ViewArea GetHidden(Rect panel)
    {
        Vector2[] corners = [panel.Position, new(panel.Right, panel.Y), new(panel.X, panel.Top), panel.Position + panel.Size];
        Vector2[] ground = Array.ConvertAll(corners, corner => ToView(OffsetOf(corner)));
        return new ViewArea(ground.Aggregate(Vector2.Min), ground.Aggregate(Vector2.Max)).Scale(1 / Distance);
    }

    /// <param name="weights">The most that each view can show.</param>
    private int ChooseDistance((float Distance, ViewWindow Window)[] views, float[] weights, float present)
    {
        float enough = weights.Max() * NEARLY_ALL;
        int wanted = Array.FindIndex(weights, weight => weight >= enough);
        int now = Array.FindIndex(views, view => view.Distance > MathF.Min(present, views[^1].Distance) - ARRIVED);
        bool isSmall = wanted < now;
        m_NeededZoom = Math.Max(m_NeededZoom, wanted);
        if (isSmall && Time.RealNow < m_ApproachTime)
            return now;
        int nearer = Math.Max(m_NeededZoom, now - APPROACH_STEPS);
        m_ApproachTime = Time.RealNow + SECONDS_BEFORE_APPROACH;
        m_NeededZoom = 0;
        return isSmall ? nearer : wanted;
    }

    /// <summary>Returns the best view from a distance, which is the present one unless another is clearly better.</summary>
    private static Vector2 ChooseView(FollowedArea[] figures, ViewWindow window, Vector2 present, Vector2 ahead)
    {
        Vector2 now = window.Confine(present);
        (Vector2 best, float most) = FindBest(figures, window, now, TRAVEL_COST);
        FollowedArea[] seen = Array.FindAll(figures, figure => window.Shows(figure.Place.Move(-best)));
        if (seen.Length == 0)
            return now;
        Vector2 composed = Compose(seen, window, ahead), goal = composed;
        float enough = most - (1 - ENOUGH) * Sum(figures);
        for (float back = BACK_STEP; back <= 1 && window.Weigh(figures, goal) < enough; back += BACK_STEP)
            goal = Vector2.Lerp(composed, best, back);
        goal = Uncover(figures, window, goal);
        Vector2 way = Vector2.Abs(goal - now) / window.Free.Size;
        bool isGoodEnough = window.Weigh(figures, now) >= window.Weigh(figures, goal) - LEAST_GAIN;
        return best == now && isGoodEnough && MathF.Max(way.X, way.Y) < SLACK ? now : goal;
    }

    /// <summary>Moves a view a little, to where panels and edges hide the least.</summary>
    private static Vector2 Uncover(FollowedArea[] figures, ViewWindow window, Vector2 view)
    {
        Vector2 best = window.Confine(view);
        float most = window.Weigh(figures, best);
        for (int up = -UNCOVERING_STEPS; up <= UNCOVERING_STEPS; up++)
        {
            for (int right = -UNCOVERING_STEPS; right <= UNCOVERING_STEPS; right++)
            {
                Vector2 way = new Vector2(right, up) * UNCOVERING_STEP, other = window.Confine(view + window.Free.Size * way);
                float weight = window.Weigh(figures, other) - way.Length() * UNCOVERING_COST;
                if (weight > most)
                    (best, most) = (other, weight);
            }
        }

        return best;
    }

    /// <param name="travelCost">What the view must gain to move by its width or height, as a fraction of all weights.</param>
    private static (Vector2 View, float Weight) FindBest(FollowedArea[] figures, ViewWindow window, Vector2 present, float travelCost)
    {
        Vector2 now = window.Confine(present), best = now;
        float most = window.Weigh(figures, now), cost = travelCost * Sum(figures);
        int step = 1 + figures.Length / MOST_TRIED;
        for (int i = 0; i < figures.Length; i += step)
            Consider(figures[i].Place.Middle - window.Free.Middle);

        Vector2 start = best;
        for (float way = -.5f; way <= .5f; way += FINE_STEP)
            Consider(start + window.Free.Size * new Vector2(0, way));
        start = best;
        for (float way = -.5f; way <= .5f; way += FINE_STEP)
            Consider(start + window.Free.Size * new Vector2(way, 0));
        return (best, window.Weigh(figures, best));

        void Consider(Vector2 view)
        {
            view = window.Confine(view);
            Vector2 way = Vector2.Abs(view - now) / window.Free.Size;
            float weight = window.Weigh(figures, view) - cost * MathF.Max(way.X, way.Y);
            if (weight > most)
                (best, most) = (view, weight);
        }
    }

    /// <summary>Tries all views around the present one. This takes longer than <see cref="FindBest"/>, but misses none.</summary>
    private static (Vector2 View, float Weight) Search(FollowedArea[] figures, ViewWindow window, Vector2 present, float reach)
    {
        Vector2 now = window.Confine(present), best = now;
        float most = window.Weigh(figures, now), cost = OPENING_TRAVEL_COST * Sum(figures);
        for (float up = -reach; up <= reach; up += FINE_STEP)
        {
            for (float right = -reach; right <= reach; right += FINE_STEP)
            {
                Vector2 view = window.Confine(now + window.Free.Size * new Vector2(right, up));
                float weight = window.Weigh(figures, view) - cost * (Vector2.Abs(view - now) / window.Free.Size).Length();
                if (weight > most)
                    (best, most) = (view, weight);
            }
        }

        return (best, most);
    }

    private static float Sum(FollowedArea[] figures) => figures.Sum(static figure => figure.Weight);

    /// <summary>Returns the view in which all these figures stay while their middle, and what is ahead of them, move to the middle.</summary>
    private static Vector2 Compose(FollowedArea[] seen, ViewWindow window, Vector2 ahead)
    {
        ViewArea group = seen[0].Place;
        Vector2 heart = Vector2.Zero;
        foreach ((ViewArea place, float weight, _) in seen)
        {
            group = group.Join(place);
            heart += place.Middle * weight;
        }

        heart /= seen.Sum(static figure => figure.Weight);
        Vector2 most = window.Free.Size * LEAD, lead = Vector2.Clamp(ahead - heart, -most, most);
        Vector2 room = Vector2.Min((window.Free.Size - group.Size) / 2, window.Free.Size * ROOM);
        return window.Confine(Vector2.Clamp(heart + lead - window.Free.Middle, group.High - window.Free.High + room, group.Low - window.Free.Low - room));
    }

    private void StopFollowing()
    {
        m_Followed = null;
        m_FollowSpeed = Vector3.Zero;
    }

    /// <summary>Solves a critically damped spring for the frame's time, so that the view never jerks and moves alike at every frame rate.</summary>
    /// <returns>False while the view rests.</returns>
    private bool AnimateFollowing()
    {
        if (m_Followed is not { } target)
            return false;
        Vector3 goal = ClampPositionToBounds(target) with { Y = target.Y }, way = Transform.Position with { Y = Distance } - goal;
        if (way.Length() < ARRIVED && m_FollowSpeed.Length() < ARRIVED)
        {
            m_FollowSpeed = Vector3.Zero;
            return false;
        }

        Vector3 pull = m_FollowSpeed + way * m_FollowPace, left = Vector3.Exp(-m_FollowPace * Time.RealStep);
        Vector3 next = goal + (way + pull * Time.RealStep) * left;
        m_FollowSpeed = (m_FollowSpeed - pull * m_FollowPace * Time.RealStep) * left;
        Transform.Position = next with { Y = 0 };
        Distance = next.Y;
        return true;
    }
}
