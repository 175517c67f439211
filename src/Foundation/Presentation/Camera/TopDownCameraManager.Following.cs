namespace Ironvale.Game;

/// <summary>Follows what moves on the ground like a calm camera operator, who starts and stops softly and rests while enough is in view.</summary>
public sealed partial class TopDownCameraManager
{
    /// <summary>The view covers most of its way in three parts of this many in a second.</summary>
    private const float FOLLOW_PACE = 3;

    /// <summary>The view rests while it shows this fraction of what it could show elsewhere, at most so many of its widths or heights from there.</summary>
    private const float ENOUGH = .9f, SLACK = .12f;

    /// <summary>Fractions of the window's height: above what is followed for its head and bar, below it, and beside it.</summary>
    private const float HEADROOM = .11f, FOOTROOM = .05f, SIDE_ROOM = .06f;

    /// <summary>Fraction of the view by which it looks ahead to the island's centre, where the fight goes and its enemies are.</summary>
    private const float LEAD = .05f;

    private Vector3? m_Followed;

    /// <summary>Metres per second.</summary>
    private Vector3 m_FollowSpeed;

    /// <summary>
    /// Glides to the view between the panels that has the most of these places, by weight, unless the present one is nearly as good. Places
    /// behind the lower panels count against a view: it shows them or leaves them out.
    /// </summary>
    public static void Follow(IReadOnlyList<(Vector3 Place, float Weight)> places)
    {
        if (Get() is { m_CameraPositionData: not null } rig && places.Count > 0)
            rig.Choose([.. places.Select(place => (rig.ToView(place.Place), place.Weight))]);
    }

    private void Choose((Vector2 Place, float Weight)[] places)
    {
        Rect free = FreeView;
        float side = SIDE_ROOM * Display.Height, foot = FOOTROOM * Display.Height, head = HEADROOM * Display.Height;
        (Vector2 low, Vector2 high) = GetReach(new Rect(free.X + side, free.Y + foot, free.Width - 2 * side, free.Height - foot - head));
        low *= Distance;
        high *= Distance;
        float covered = GetReach(free).Low.Y * Distance, edge = GetReach(new Rect(0, 0, Display.Width, Display.Height)).Low.Y * Distance;

        Vector2 size = high - low, middle = (low + high) / 2, now = ToView(m_Followed ?? Transform.Position), best = now;
        float most = Weigh(now) / ENOUGH;
        foreach ((Vector2 place, _) in places)
        {
            Consider(place - middle);
            if (IsCovered(place, now))
                Consider(now with { Y = place.Y - low.Y });
        }

        (Vector2 Place, float Weight)[] seen = Array.FindAll(places, place => IsSeen(place.Place, best));
        if (seen.Length == 0)
            return;
        Vector3 goal = Compose(seen, low, high);
        if (Weigh(ToView(goal)) < Weigh(best) * ENOUGH)
            goal = Transform.Right * best.X + Transform.Forward * best.Y;
        Vector2 way = Vector2.Abs(ToView(goal) - now) / size;
        if (best == now && MathF.Max(way.X, way.Y) < SLACK)
            return;
        m_PanSpeed = -1;
        m_Followed = goal;

        void Consider(Vector2 view)
        {
            view = ToView(ClampPositionToBounds(Transform.Right * view.X + Transform.Forward * view.Y));
            float weight = Weigh(view);
            if (weight > most)
                (best, most) = (view, weight);
        }

        float Weigh(Vector2 view)
        {
            float sum = 0;
            foreach ((Vector2 place, float weight) in places)
                sum += IsSeen(place, view) ? weight : IsCovered(place, view) ? -weight : 0;
            return sum;
        }

        bool IsSeen(Vector2 place, Vector2 view)
        {
            Vector2 apart = place - view;
            return apart.X >= low.X && apart.X <= high.X && apart.Y >= low.Y && apart.Y <= high.Y;
        }

        bool IsCovered(Vector2 place, Vector2 view)
        {
            Vector2 apart = place - view;
            return apart.X >= low.X && apart.X <= high.X && apart.Y >= edge && apart.Y < covered;
        }
    }

    /// <summary>Returns the view in which all these places stay while their middle moves to the middle.</summary>
    private Vector3 Compose((Vector2 Place, float Weight)[] seen, Vector2 low, Vector2 high)
    {
        Vector2 least = seen[0].Place, greatest = least, heart = Vector2.Zero;
        foreach ((Vector2 place, float weight) in seen)
        {
            least = Vector2.Min(least, place);
            greatest = Vector2.Max(greatest, place);
            heart += place * weight;
        }

        heart /= seen.Sum(static place => place.Weight);
        Vector2 lead = (high - low) * LEAD, ahead = Vector2.Clamp(-heart, -lead, lead);
        Vector2 view = Vector2.Clamp(heart + ahead - (low + high) / 2, greatest - high, least - low);
        return ClampPositionToBounds(Transform.Right * view.X + Transform.Forward * view.Y);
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
        Vector3 goal = ClampPositionToBounds(target), way = Transform.Position - goal;
        if (way.Length() < ARRIVED && m_FollowSpeed.Length() < ARRIVED)
        {
            m_FollowSpeed = Vector3.Zero;
            return false;
        }

        Vector3 pull = m_FollowSpeed + way * FOLLOW_PACE;
        float left = MathF.Exp(-FOLLOW_PACE * Time.RealStep);
        Transform.Position = goal + (way + pull * Time.RealStep) * left;
        m_FollowSpeed = (m_FollowSpeed - pull * (FOLLOW_PACE * Time.RealStep)) * left;
        return true;
    }
}
