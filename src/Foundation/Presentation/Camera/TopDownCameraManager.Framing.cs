namespace Ironvale.Game;

/// <summary>Fits a piece of ground between the panels of a screen.</summary>
public sealed partial class TopDownCameraManager
{
    /// <summary>How far from the middle of the free part a landmark may be to stay there, as a fraction of its size.</summary>
    private const float NEAR_MIDDLE = .4f;

    /// <summary>In pixels; null while panels cover nothing of importance.</summary>
    private Rect? m_FreeView;

    /// <summary>
    /// Ground that can be brought to the centre of the free view, even where the zone ends; relative to the world's origin, as
    /// <see cref="ToView"/> measures. Null if only the zone counts.
    /// </summary>
    private ViewArea? m_Centred;

    /// <summary>
    /// What the farthest view has in its middle, as <see cref="ToView"/> measures, and where in the window that is, as fractions of its size.
    /// The view may leave that as far as it takes to bring all of the land into the free part, which shows so much for each metre of distance.
    /// </summary>
    private (Vector2 Place, Vector2 Window, Vector2 Land, Vector2 Free, float Gathering)? m_FarMiddle;

    /// <summary>What stays between the panels while the player comes nearer, and their gap, as fractions of the window.</summary>
    private (Func<FollowedFigure?> Find, Rect Window)? m_Landmark;

    /// <summary>The farthest distance of the view with which a scene opens, as a multiple of the farthest that the player can choose.</summary>
    private float m_OpeningBeyond = 1;

    /// <summary>The part of the window that no panel covers, in pixels.</summary>
    public Rect FreeView => m_FreeView ?? new Rect(0, 0, Display.Width, Display.Height);

    /// <summary>
    /// Names the part of the window, in pixels, that a screen's panels leave free; null for all of it. Pans lead to its centre, and the
    /// view may pass the lower and upper bounds of the zone by what is covered.
    /// </summary>
    public static void SetFreeView(Rect? screen) => Get()?.m_FreeView = screen;

    /// <summary>Whether a place is on the screen and no panel covers it.</summary>
    public static bool IsInFreeView(Vector3 place)
    {
        if (Get() is not { } rig || GetCamera() is not { } camera)
            return true;
        Vector3 seen = camera.ToScreen(place);
        return rig.FreeView.Contains(new Vector2(seen.X, seen.Y));
    }

    /// <summary>Returns by what a thing there must grow to look as large as one in the middle of the view.</summary>
    public float GetDepthShare(Vector3 place)
    {
        Transform eye = m_Camera!.Transform;
        return Vector3.Dot(place - eye.Position, eye.Forward) / Distance;
    }

    /// <summary>
    /// Opens the zone anew, with its first view moved and zoomed out only as far as needed to bring all points into a part of the
    /// screen. Where even the widest view is too small for that, the first point counts most, then the essential ones, and then those
    /// around the middle or, without one, the near ones. Sidewise it then loses as much on the left as on the right.
    /// </summary>
    /// <param name="points">Places on the ground.</param>
    /// <param name="margin">Metres of ground to show around them.</param>
    /// <param name="screen">In pixels.</param>
    /// <param name="essential">How many of the points, from the first on, matter more than the others.</param>
    /// <param name="middle">
    /// What the first view has at the centre of that part, in place of the zone's own view. From then on, all points can be brought there.
    /// </param>
    /// <param name="beyond">The farthest distance, as a multiple of the one to which the player can zoom out.</param>
    public static void Frame(
        IReadOnlyCollection<Vector3> points, float margin, Rect screen, int essential = 1, Vector3? middle = null, float beyond = 1)
    {
        if (Get() is not { m_CameraPositionData: { } zone } rig || points.Count == 0)
            return;
        rig.StopAnimation();
        rig.m_OpeningBeyond = beyond;
        Vector2[] places = [.. points.Select(rig.ToView)];
        rig.m_Centred = middle.HasValue ? FindArea(places) : null;
        rig.GoToStart(zone);
        if (middle is { } place)
            rig.Centre(place, screen);
        rig.Frame(places, margin, screen);
        rig.Frame(places[..essential], margin, screen);
        rig.Frame(places[..1], margin, screen);
    }

    /// <summary>Opens the zone anew with a place on the ground as near to the centre of a part of the screen as the zone's bounds allow.</summary>
    /// <param name="screen">In pixels.</param>
    public static void OpenAt(Vector3 place, Rect screen)
    {
        if (Get() is not { m_CameraPositionData: { } zone } rig)
            return;
        rig.GoToStart(zone);
        rig.Centre(place, screen);
    }

    /// <summary>
    /// Lets the middle of these places come to the middle of a part of the screen while the player zooms out. From near, each of them can be
    /// brought there.
    /// </summary>
    /// <param name="places">On the ground.</param>
    /// <param name="screen">In pixels.</param>
    /// <param name="margin">Metres around them that the player can still bring into that part by moving the view.</param>
    /// <param name="gathering">How soon the view is gathered: the less, the later.</param>
    public static void GatherFromFar(IReadOnlyCollection<Vector3> places, Rect screen, float margin, float gathering)
    {
        if (Get() is not { } rig || places.Count == 0)
            return;
        Vector2[] points = [.. places.Select(rig.ToView)];
        (Vector2 least, Vector2 most) = FindArea(points);
        rig.m_Centred = new ViewArea(least, most);

        // The near half takes more room on the screen.
        Vector2 middle = least + (most - least) * new Vector2(.5f, .46f);
        (Vector2 low, Vector2 high) = rig.GetReach(screen);
        Vector2 land = 2 * (Vector2.Max(middle - least, most - middle) + new Vector2(margin));
        rig.m_FarMiddle = (middle, screen.Center / new Vector2(Display.Width, Display.Height), land, high - low, gathering);
    }

    /// <summary>
    /// Keeps a landmark between the panels while the player zooms in, as long as it is near the middle: it would otherwise grow until they cover
    /// its top.
    /// </summary>
    /// <param name="find">Finds it anew each time, as it may have been moved.</param>
    /// <param name="screen">In pixels.</param>
    public static void KeepClear(Func<FollowedFigure?> find, Rect screen) =>
        Get()?.m_Landmark = (find, Scale(screen, Vector2.One / new Vector2(Display.Width, Display.Height)));

    /// <summary>
    /// Glides to a view that has all points in a part of the screen, and a place as near to the centre of that part as they allow.
    /// </summary>
    /// <param name="points">At any height.</param>
    /// <param name="middle">On the ground.</param>
    /// <param name="screen">In pixels.</param>
    /// <param name="share">The most by which it zooms in, as a fraction of the distance.</param>
    public static void Approach(IEnumerable<Vector3> points, Vector3 middle, Rect screen, float share)
    {
        if (Get() is not { m_CameraPositionData: not null } rig)
            return;
        Vector3 sight = rig.m_Camera!.Transform.Forward;
        Vector2[] places = [.. points.Select(point => rig.ToView(point - sight * (point.Y / sight.Y)))];
        Vector2 least = places.Aggregate(Vector2.Min), most = places.Aggregate(Vector2.Max);
        (Vector2 low, Vector2 high) = rig.GetReach(screen);
        Vector2 needed = (most - least) / (high - low);
        float nearest = MathF.Max(rig.Distance * (1 - share), rig.m_MinZoom);
        float distance = Math.Clamp(MathF.Max(needed.X, needed.Y), nearest, MathF.Max(nearest, rig.m_MaxZoom));

        Vector2 showsMost = most - high * distance, showsLeast = least - low * distance;
        Vector2 center = Vector2.Clamp(
            rig.ToView(middle) - (low + high) / 2 * distance, Vector2.Min(showsMost, showsLeast), Vector2.Max(showsMost, showsLeast));
        rig.PanTo(rig.Transform.Right * center.X + rig.Transform.Forward * center.Y, SCREEN_PAN_SPEED);
        rig.m_ZoomAdjust = rig.Distance - distance;
    }

    /// <summary>Narrows the bounds of a view, at the farthest distance to a single place if the player has just zoomed out to there.</summary>
    private ViewArea Gather(
        ViewArea bounds, (Vector2 Place, Vector2 Window, Vector2 Land, Vector2 Free, float Gathering) middle, float distance, bool zoomsOut)
    {
        Vector2 offset = ToView(OffsetOf(middle.Window * new Vector2(Display.Width, Display.Height))) * (distance / Distance);
        float nearer = MathF.Max(m_MaxZoom - distance, 0);
        Vector2 hidden = zoomsOut ? Vector2.Zero : (middle.Land - middle.Free * distance) / 2;
        Vector2 slack = Vector2.Max(new Vector2(nearer * nearer / middle.Gathering), hidden);
        Vector2 least = middle.Place - offset - slack, most = middle.Place - offset + slack;
        return new ViewArea(Vector2.Clamp(bounds.Low, least, most), Vector2.Clamp(bounds.High, least, most));
    }

    /// <summary>Returns the view nearest to this one that has the landmark between the panels, if it was near their middle.</summary>
    /// <param name="before">The distance from which the player comes nearer.</param>
    private Vector3 ShowLandmark(Vector3 view, float before)
    {
        if (m_Landmark is not { } landmark || landmark.Find() is not { } figure)
            return view;
        Rect screen = Scale(landmark.Window, new Vector2(Display.Width, Display.Height));
        Vector3 top = figure.Foot + Vector3.UnitY * figure.Height, sight = m_Camera!.ScreenRay(new Vector2(screen.Center.X, screen.Top)).Direction;
        Vector2 foot = ToView(figure.Foot), half = new(figure.Width / 2);
        ViewArea place = new(foot - half, Vector2.Max(foot + half, ToView(top - sight * (top.Y / sight.Y))));
        ViewArea reach = GetReach(screen), free = reach.Scale(Distance), old = reach.Scale(before);
        Vector2 present = ToView(view), aside = Vector2.Abs(place.Middle - present - old.Middle) / old.Size;
        if (MathF.Max(aside.X, aside.Y) > NEAR_MIDDLE)
            return view;

        // What is larger than the gap comes to its middle.
        Vector2 far = place.High - free.High, near = place.Low - free.Low, middle = (far + near) / 2;
        Vector2 kept = Vector2.Clamp(present, Vector2.Min(far, middle), Vector2.Max(near, middle));
        return Transform.Right * kept.X + Transform.Forward * kept.Y;
    }

    private static Rect Scale(Rect area, Vector2 factor) => new(area.X * factor.X, area.Y * factor.Y, area.Width * factor.X, area.Height * factor.Y);

    private static ViewArea FindArea(Vector2[] places) => new(places.Aggregate(Vector2.Min), places.Aggregate(Vector2.Max));

    private void Centre(Vector3 place, Rect screen) => Transform.Position = ClampPositionToBounds(place - OffsetOf(screen.Center));

    private void Frame(Vector2[] places, float margin, Rect screen)
    {
        var border = new Vector2(margin);
        Frame(places.Aggregate(Vector2.Min) - border, places.Aggregate(Vector2.Max) + border, screen);
    }

    /// <summary>Lets the view begin far away and glide to where it is now.</summary>
    public static void GlideIn()
    {
        if (Get() is { m_CameraPositionData: not null } rig)
            rig.ZoomInFromFar();
    }

    /// <summary>Never zooms in.</summary>
    private void Frame(Vector2 least, Vector2 most, Rect screen)
    {
        (Vector2 low, Vector2 high) = GetReach(screen);
        Vector2 needed = (most - least) / (high - low);
        Distance = Math.Clamp(MathF.Max(needed.X, needed.Y), Distance, m_MaxZoom * m_OpeningBeyond);
        m_UsualDistance = MathF.Min(Distance, m_MaxZoom);

        Vector2 showsMost = most - high * Distance, showsLeast = least - low * Distance, start = ToView(Transform.Position);
        float x = showsMost.X > showsLeast.X && !m_Centred.HasValue ? (showsMost.X + showsLeast.X) / 2
            : Math.Clamp(start.X, MathF.Min(showsMost.X, showsLeast.X), MathF.Max(showsMost.X, showsLeast.X));
        float y = m_Centred.HasValue
            ? Math.Clamp(start.Y, MathF.Min(showsMost.Y, showsLeast.Y), MathF.Max(showsMost.Y, showsLeast.Y))
            : MathF.Min(MathF.Max(start.Y, showsMost.Y), showsLeast.Y);
        Transform.Position = ClampPositionToBounds(Transform.Right * x + Transform.Forward * y);
        m_Opening = Transform.Position with { Y = Distance };
    }

    /// <summary>
    /// What a part of the screen shows, relative to the rig and for each metre of distance, with which it grows. The ground is narrowest at
    /// the lower edge.
    /// </summary>
    private ViewArea GetReach(Rect screen)
    {
        float right = ToView(OffsetOf(new Vector2(screen.Right, screen.Y))).X, far = ToView(OffsetOf(new Vector2(screen.X, screen.Top))).Y;
        return new ViewArea(ToView(OffsetOf(screen.Position)), new Vector2(right, far)).Scale(1 / Distance);
    }

    /// <summary>To the right and away from the viewer.</summary>
    private Vector2 ToView(Vector3 ground) => new(Vector3.Dot(ground, Transform.Right), Vector3.Dot(ground, Transform.Forward));
}
