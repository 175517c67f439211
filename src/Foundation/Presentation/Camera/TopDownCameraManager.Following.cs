namespace Ironvale.Game;

/// <summary>Follows what moves on the ground like a calm camera operator, who starts and stops softly and rests while enough is in view.</summary>
public sealed partial class TopDownCameraManager
{
    /// <summary>The view is as near as it can be without losing more than the rest of this fraction.</summary>
    private const float NEARLY_ALL = .94f;

    /// <summary>It comes nearer step by step, and only when the fight has been small for so long.</summary>
    private const float SECONDS_BEFORE_APPROACH = 4;

    /// <summary>In a larger crowd, only so many of its places are tried as parts of the next view.</summary>
    private const int MOST_TRIED = 64;

    /// <summary>The view rests while it shows this fraction of what it could show elsewhere, at most so many of its widths or heights from there.</summary>
    private const float ENOUGH = .9f, SLACK = .12f;

    /// <summary>Fractions of the window's height: above what is followed for its head and bar, below it, and beside it.</summary>
    private const float HEADROOM = .09f, FOOTROOM = .08f, SIDE_ROOM = .06f;

    /// <summary>Fraction of the view by which it looks ahead to the island's centre, where the fight goes and its enemies are.</summary>
    private const float LEAD = .05f;

    /// <summary>The view covers most of its way in three parts of this many in a second, and zooms more slowly.</summary>
    private static readonly Vector3 s_FollowPace = new(3, 1.6f, 3);

    /// <summary>Factors of the usual distance, from which the view chooses the nearest that shows enough.</summary>
    private static readonly float[] s_Zooms = [.8f, .89f, 1, 1.06f];

    /// <summary>The middle of the view, and as its height the camera's distance from there.</summary>
    private Vector3? m_Followed;

    /// <summary>Metres per second.</summary>
    private Vector3 m_FollowSpeed;

    /// <summary>The player's choice, or that of the first view.</summary>
    private float m_UsualDistance;

    /// <summary>In real time.</summary>
    private double m_ApproachTime;

    /// <summary>
    /// Glides to the view between the panels that has the most of these places, by weight, unless the present one is nearly as good, and as
    /// far away as it takes to have enough of them. Places behind the lower panels count against a view: it shows them or leaves them out.
    /// </summary>
    public static void Follow(IReadOnlyList<(Vector3 Place, float Weight)> places)
    {
        if (Get() is { m_CameraPositionData: not null } rig && places.Count > 0)
            rig.Choose([.. places.Select(place => (rig.ToView(place.Place), place.Weight))]);
    }

    private void Choose((Vector2 Place, float Weight)[] places)
    {
        Vector3 present = m_Followed ?? Transform.Position with { Y = Distance };
        Vector2 middle = ToView(present);
        (float Distance, ViewWindow Window)[] views = GetViews();
        float[] weights = Array.ConvertAll(views, view => FindBest(places, view.Window, middle, 1).Weight);
        if (weights.Max() <= 0)
            return;
        (float distance, ViewWindow window) = views[ChooseDistance(views, weights, present.Y)];
        Vector2 best = ChooseView(places, window, middle);
        Vector3 goal = (Transform.Right * best.X + Transform.Forward * best.Y) with { Y = distance };
        if (Vector3.Distance(goal, present) < ARRIVED)
            return;
        m_PanSpeed = -1;
        m_ZoomAdjust = 0;
        m_Followed = goal;
    }

    /// <summary>Returns what is seen from each distance, the nearest first.</summary>
    private (float Distance, ViewWindow Window)[] GetViews()
    {
        Rect free = FreeView;
        float side = SIDE_ROOM * Display.Height, foot = FOOTROOM * Display.Height, head = HEADROOM * Display.Height;
        (Vector2 low, Vector2 high) = GetReach(new Rect(free.X + side, free.Y + foot, free.Width - 2 * side, free.Height - foot - head));
        float edge = GetReach(new Rect(0, 0, Display.Width, Display.Height)).Low.Y, covered = GetReach(free).Low.Y;
        return Array.ConvertAll(s_Zooms, zoom =>
        {
            float distance = MathF.Max(m_UsualDistance * zoom, m_MinZoom);
            return (distance, new ViewWindow(low * distance, high * distance, edge * distance, covered * distance, GetBounds(distance)));
        });
    }

    /// <param name="weights">The most that each view can show.</param>
    private int ChooseDistance((float Distance, ViewWindow Window)[] views, float[] weights, float present)
    {
        float enough = weights.Max() * NEARLY_ALL;
        int wanted = Array.FindIndex(weights, weight => weight >= enough), now = Array.FindIndex(views, view => view.Distance > present - ARRIVED);
        bool isSmall = now >= 0 && wanted < now;
        if (isSmall && Time.RealNow < m_ApproachTime)
            return now;
        m_ApproachTime = Time.RealNow + SECONDS_BEFORE_APPROACH;
        return isSmall ? now - 1 : wanted;
    }

    /// <summary>Returns the best view from a distance, which is the present one unless another is clearly better.</summary>
    private static Vector2 ChooseView((Vector2 Place, float Weight)[] places, ViewWindow window, Vector2 present)
    {
        Vector2 now = window.Confine(present), best = FindBest(places, window, now, ENOUGH).View;
        (Vector2 Place, float Weight)[] seen = Array.FindAll(places, place => window.Shows(place.Place, best));
        if (seen.Length == 0)
            return now;
        Vector2 goal = Compose(seen, window);
        if (window.Weigh(places, goal) < window.Weigh(places, best) * ENOUGH)
            goal = best;
        Vector2 way = Vector2.Abs(goal - now) / window.Size;
        return best == now && MathF.Max(way.X, way.Y) < SLACK ? now : goal;
    }

    /// <param name="patience">The present view is the best one while it shows this fraction of what another could.</param>
    private static (Vector2 View, float Weight) FindBest((Vector2 Place, float Weight)[] places, ViewWindow window, Vector2 present, float patience)
    {
        Vector2 now = window.Confine(present), best = now;
        float most = window.Weigh(places, now) / patience;
        for (int i = 0; i < places.Length; i += 1 + places.Length / MOST_TRIED)
        {
            Vector2 place = places[i].Place;
            Consider(place - window.Middle);
            if (window.Covers(place, now))
                Consider(now with { Y = place.Y - window.Low.Y });
        }

        return (best, most);

        void Consider(Vector2 view)
        {
            view = window.Confine(view);
            float weight = window.Weigh(places, view);
            if (weight > most)
                (best, most) = (view, weight);
        }
    }

    /// <summary>Returns the view in which all these places stay while their middle moves to the middle.</summary>
    private static Vector2 Compose((Vector2 Place, float Weight)[] seen, ViewWindow window)
    {
        Vector2 least = seen[0].Place, greatest = least, heart = Vector2.Zero;
        foreach ((Vector2 place, float weight) in seen)
        {
            least = Vector2.Min(least, place);
            greatest = Vector2.Max(greatest, place);
            heart += place * weight;
        }

        heart /= seen.Sum(static place => place.Weight);
        Vector2 lead = window.Size * LEAD, ahead = Vector2.Clamp(-heart, -lead, lead);
        return window.Confine(Vector2.Clamp(heart + ahead - window.Middle, greatest - window.High, least - window.Low));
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

        Vector3 pull = m_FollowSpeed + way * s_FollowPace, left = Vector3.Exp(-s_FollowPace * Time.RealStep);
        Vector3 next = goal + (way + pull * Time.RealStep) * left;
        m_FollowSpeed = (m_FollowSpeed - pull * s_FollowPace * Time.RealStep) * left;
        Transform.Position = next with { Y = 0 };
        Distance = next.Y;
        return true;
    }
}
