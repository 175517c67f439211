namespace Ironvale.Game;

/// <summary>Follows what moves on the ground like a calm camera operator, who starts and stops softly and rests while enough is in view.</summary>
public sealed partial class TopDownCameraManager
{
    /// <summary>The view is as near as it can be without losing more than the rest of this fraction.</summary>
    private const float NEARLY_ALL = .94f;

    /// <summary>It comes nearer step by step, and only when the fight has been small for so long.</summary>
    private const float SECONDS_BEFORE_APPROACH = 5;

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
    private static readonly float[] s_Zooms = [.8f, .89f, 1, 1.1f];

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
        ViewWindow window = GetWindow();
        Vector3 present = m_Followed ?? Transform.Position with { Y = Distance };
        if (ChooseDistance(places, window, present) is not { } distance)
            return;
        Vector2 view = ChooseView(places, window * distance, present, distance);
        Vector3 best = (Transform.Right * view.X + Transform.Forward * view.Y) with { Y = distance };
        if (Vector3.Distance(best, present) < ARRIVED)
            return;
        m_PanSpeed = -1;
        m_ZoomAdjust = 0;
        m_Followed = best;
    }

    /// <returns>Null if none of the places can be shown.</returns>
    private float? ChooseDistance((Vector2 Place, float Weight)[] places, ViewWindow window, Vector3 present)
    {
        (float Distance, float Weight)[] views = Array.ConvertAll(s_Zooms, zoom =>
        {
            float distance = MathF.Max(m_UsualDistance * zoom, m_MinZoom);
            return (distance, FindBest(places, window * distance, ToView(ClampPositionToBounds(present, distance)), distance, 1).Weight);
        });
        float most = views.Max(static view => view.Weight);
        if (most <= 0)
            return null;
        int wanted = Array.FindIndex(views, view => view.Weight >= most * NEARLY_ALL);
        int now = Array.FindIndex(views, view => view.Distance > present.Y - ARRIVED);
        if (now < 0 || wanted >= now)
            m_ApproachTime = Time.RealNow + SECONDS_BEFORE_APPROACH;
        else if (Time.RealNow < m_ApproachTime)
            wanted = now;
        else
        {
            wanted = now - 1;
            m_ApproachTime = Time.RealNow + SECONDS_BEFORE_APPROACH;
        }

        return views[wanted].Distance;
    }

    /// <summary>What is seen from a distance of one metre.</summary>
    private ViewWindow GetWindow()
    {
        Rect free = FreeView;
        float side = SIDE_ROOM * Display.Height, foot = FOOTROOM * Display.Height, head = HEADROOM * Display.Height;
        (Vector2 low, Vector2 high) = GetReach(new Rect(free.X + side, free.Y + foot, free.Width - 2 * side, free.Height - foot - head));
        return new ViewWindow(low, high, GetReach(new Rect(0, 0, Display.Width, Display.Height)).Low.Y, GetReach(free).Low.Y);
    }

    /// <summary>Returns the best view from a distance, which is the present one unless another is clearly better.</summary>
    private Vector2 ChooseView((Vector2 Place, float Weight)[] places, ViewWindow window, Vector3 present, float distance)
    {
        Vector2 now = ToView(ClampPositionToBounds(present, distance)), best = FindBest(places, window, now, distance, ENOUGH).View;
        (Vector2 Place, float Weight)[] seen = Array.FindAll(places, place => window.Shows(place.Place, best));
        if (seen.Length == 0)
            return now;
        Vector2 goal = Compose(seen, window, distance);
        if (window.Weigh(places, goal) < window.Weigh(places, best) * ENOUGH)
            goal = best;
        Vector2 way = Vector2.Abs(goal - now) / window.Size;
        return best == now && MathF.Max(way.X, way.Y) < SLACK ? now : goal;
    }

    /// <param name="patience">The present view is the best one while it shows this fraction of what another could.</param>
    private (Vector2 View, float Weight) FindBest(
        (Vector2 Place, float Weight)[] places, ViewWindow window, Vector2 now, float distance, float patience)
    {
        Vector2 best = now;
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
            view = ToView(ClampPositionToBounds(Transform.Right * view.X + Transform.Forward * view.Y, distance));
            float weight = window.Weigh(places, view);
            if (weight > most)
                (best, most) = (view, weight);
        }
    }

    /// <summary>Returns the view in which all these places stay while their middle moves to the middle.</summary>
    private Vector2 Compose((Vector2 Place, float Weight)[] seen, ViewWindow window, float distance)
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
        Vector2 view = Vector2.Clamp(heart + ahead - window.Middle, greatest - window.High, least - window.Low);
        return ToView(ClampPositionToBounds(Transform.Right * view.X + Transform.Forward * view.Y, distance));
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
