namespace Ironvale.Game;

/// <summary>Chooses how far the player can zoom out.</summary>
public sealed partial class TopDownCameraManager
{
    /// <summary>The least and the greatest farthest distance, as multiples of the one with which the zone opens.</summary>
    private const float NEAREST_OVERVIEW = 1.65f, FARTHEST_OVERVIEW = 2.6f;

    /// <summary>Free space between the outline and the panels, as a fraction of the window's height.</summary>
    private const float OVERVIEW_MARGIN = .02f;

    /// <summary>How often the interval of distances is halved, and the grid of views narrowed.</summary>
    private const int DISTANCE_STEPS = 7, VIEW_STEPS = 3;

    /// <summary>Views on each side of the middle of that grid, whose first one reaches so far, as a fraction of the distance.</summary>
    private const int VIEWS_ASIDE = 3;
    private const float FIRST_REACH = .15f;

    /// <summary>How many metres from the overview's middle the view may be when it is as near as the one with which the zone opens.</summary>
    private const float USUAL_SLACK = 50;

    private static float OverviewMargin => OVERVIEW_MARGIN * Display.Height;

    /// <summary>
    /// Lets the player zoom out just so far that all points can be seen at once, clear of the panels, and gathers the view there. From near, each
    /// of them can be brought to its middle.
    /// </summary>
    /// <param name="outline">At any height.</param>
    /// <param name="panels">What covers the screen, in pixels.</param>
    public static void ShowWhole(Vector3[] outline, Rect[] panels)
    {
        if (Get() is not { m_CameraPositionData: { } zone } rig)
            return;
        float near = zone.DefaultZoom * NEAREST_OVERVIEW, far = zone.DefaultZoom * FARTHEST_OVERVIEW;
        Vector3 middle = rig.FindClearest(outline, panels, far).Middle;
        for (int i = 0; i < DISTANCE_STEPS; i++)
        {
            float distance = (near + far) / 2;
            (Vector3 place, float gap) = rig.FindClearest(outline, panels, distance);
            if (gap < OverviewMargin)
                near = distance;
            else
                (far, middle) = (distance, place);
        }

        rig.m_MaxZoom = far;
        rig.m_Centred = FindArea(Array.ConvertAll(outline, rig.ToView));
        float gathering = MathF.Pow(far - zone.DefaultZoom, 2) / USUAL_SLACK;
        rig.m_FarMiddle = (rig.ToView(middle), new Vector2(.5f), Vector2.Zero, Vector2.Zero, gathering);
    }

    /// <summary>
    /// Returns the view from a distance that has the points in the middle of the window, if all of them are clear there, and otherwise the one
    /// that hides the fewest.
    /// </summary>
    private (Vector3 Middle, float Gap) FindClearest(Vector3[] points, Rect[] panels, float distance)
    {
        Vector3 best = (points.Aggregate(Vector3.Add) / points.Length) with { Y = 0 };
        float most = float.NegativeInfinity, least = 0, step = distance * FIRST_REACH / VIEWS_ASIDE;
        for (int i = 0; i < VIEW_STEPS; i++, step /= VIEWS_ASIDE)
        {
            Vector3 start = best;
            for (int up = -VIEWS_ASIDE; up <= VIEWS_ASIDE; up++)
            {
                for (int right = -VIEWS_ASIDE; right <= VIEWS_ASIDE; right++)
                {
                    Vector3 middle = start + (Transform.Right * right + Transform.Forward * up) * step;
                    (float gap, float aside) = Measure(points, panels, middle, distance);
                    if (gap > most || (gap == most && aside < least))
                        (best, most, least) = (middle, gap, aside);
                }
            }
        }

        return (best, most);
    }

    /// <summary>Measures how clear the points are in a view, and how far their middle is from that of the window, in pixels.</summary>
    /// <returns>The gap is the space around the points, at most as much as is needed, or the negative number of those that are hidden.</returns>
    private (float Gap, float Aside) Measure(Vector3[] points, Rect[] panels, Vector3 middle, float distance)
    {
        int hidden = 0;
        float gap = OverviewMargin;
        Vector2 low = new(float.PositiveInfinity), high = -low, size = new(Display.Width, Display.Height);
        foreach (Vector3 point in points)
        {
            // A world of another size looks the same from as many times the distance.
            Vector3 pixel = m_Camera!.ToScreen(Transform.Position + (point - middle) * (Distance / distance));
            var seen = new Vector2(pixel.X, pixel.Y);
            (low, high) = (Vector2.Min(low, seen), Vector2.Max(high, seen));
            float room = GetRoom(seen, size, panels);
            gap = MathF.Min(gap, room);
            if (room < 0)
                hidden++;
        }

        return (hidden > 0 ? -hidden : gap, Vector2.Distance((low + high) / 2, size / 2));
    }

    /// <summary>Returns the distance from a pixel to the nearest panel or edge of the window; negative if it is hidden.</summary>
    private static float GetRoom(Vector2 pixel, Vector2 window, Rect[] panels)
    {
        Vector2 inside = Vector2.Min(pixel, window - pixel);
        float room = MathF.Min(inside.X, inside.Y);
        foreach (Rect panel in panels)
        {
            Vector2 outside = Vector2.Max(panel.Position - pixel, pixel - panel.Position - panel.Size);
            room = MathF.Min(room, MathF.Max(outside.X, outside.Y));
        }

        return room;
    }
}
