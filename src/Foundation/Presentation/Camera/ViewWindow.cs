namespace Ironvale.Game;

/// <summary>The ground that a view shows, relative to its middle: to the right and away from the viewer.</summary>
/// <param name="Free">Between the upper and the lower panels of a screen, in metres.</param>
/// <param name="All">From edge to edge of the screen, less a margin.</param>
/// <param name="Outer">The same with a margin: what is outside of that doesn't even touch an edge.</param>
/// <param name="Panels">What lies behind each of the panels.</param>
/// <param name="Bounds">Between these places lies the middle of each view that is allowed.</param>
internal sealed record ViewWindow(ViewArea Free, ViewArea All, ViewArea Outer, ViewArea[] Panels, ViewArea Bounds)
{
    /// <summary>What it costs that the heart is farther away, for the square of that fraction, as a multiple of all weights.</summary>
    private static readonly Vector2 s_ImbalanceCost = new(24, 2);

    /// <summary>
    /// How far from the middle of the free part the heart of a fight is while the base lies on one side of it, and how far it may be from there,
    /// as fractions of that part's size. Behind a fight near the coast there is only sea.
    /// </summary>
    private static readonly Vector2 s_MostAside = new(.14f, .34f), s_Slack = new(.06f, .06f);

    /// <summary>So far from the middle of the base, a fight has land on both sides and stays in the middle.</summary>
    private static readonly Vector2 s_Inland = new(.14f, 0);

    /// <summary>What a picture full of land gains over one full of sea, as a multiple of all weights.</summary>
    private const float LAND_GAIN = 1;

    /// <summary>What nearly all of a figure counts, compared with the whole, if a part of it is better than nothing.</summary>
    private const float PART_VALUE = .2f;

    /// <summary>What a figure costs that a panel covers, and one that the edge of the screen cuts off, as a multiple of its weight.</summary>
    public float CoveredCost { get; init; } = 3;

    public float CutCost { get; init; } = 1.5f;

    /// <summary>
    /// What one costs that isn't in the view at all, if it is worse than for others to hide it. That is nearly as much as to cover it, or a view
    /// would lose a squad only to have all of the headquarters.
    /// </summary>
    public float LeftOutCost { get; init; } = 3;

    /// <summary>What should stay near the middle, if anything does, on the ground.</summary>
    public Vector2? Heart { get; init; }

    /// <summary>The middle of the base, which has the rest of the view.</summary>
    public Vector2 Ahead { get; init; }

    /// <summary>Where land is, if the view prefers it to the sea.</summary>
    public LandMap? Land { get; init; }

    /// <summary>Equally high strips of the picture above the cards, the nearest first.</summary>
    public ViewArea[] Strips { get; init; } = [];

    /// <summary>
    /// How near a figure still counts as shown. Between the lower panels a fight is hard to follow. Between the upper ones it isn't: the lower a
    /// fight near the far coast had to stay, the more sea would be above it, and the more of the base below the cards.
    /// </summary>
    public float Nearest { get; init; } = Free.Low.Y;

    /// <summary>Returns the nearest view that is allowed.</summary>
    public Vector2 Confine(Vector2 view) => Vector2.Clamp(view, Bounds.Low, Bounds.High);

    /// <summary>
    /// Returns the weight of what a view shows whole, less that of what is cut off or covered, and less if the heart is far away or much is sea.
    /// </summary>
    public float Weigh(FollowedArea[] figures, Vector2 view)
    {
        float sum = 0, all = 0;
        foreach ((ViewArea place, float weight, float hidingCost) in figures)
        {
            ViewArea seen = place.Move(-view);
            all += weight;
            if (hidingCost == 0)
                sum += weight * (Shows(seen) ? 1 : PART_VALUE * GetFreeShare(seen));
            else if (IsCovered(seen))
                sum -= CoveredCost * hidingCost * weight;
            else if (All.Contains(seen))
                sum += IsAboveCards(seen) ? weight : (1 - hidingCost) * weight;
            else if (Outer.Overlaps(seen))
                sum -= CutCost * hidingCost * weight;
            else
                sum -= LeftOutCost * MathF.Max(hidingCost - 1, 0) * weight;
        }

        return sum + all * (LAND_GAIN * GetLandShare(view) - GetImbalance(view));
    }

    /// <returns>The fraction of what is seen that lies between the upper and the lower panels.</returns>
    private float GetFreeShare(ViewArea seen)
    {
        Vector2 common = Vector2.Max(Vector2.Min(seen.High, Free.High) - Vector2.Max(seen.Low, Free.Low), Vector2.Zero);
        return common.X * common.Y / (seen.Size.X * seen.Size.Y);
    }

    /// <returns>How much of the picture is land. Its top counts twice: what is beyond a fight is mostly open sea.</returns>
    private float GetLandShare(Vector2 view)
    {
        if (Land == null)
            return 0;
        float sum = Land.GetShare(Strips[^1].Move(view));
        foreach (ViewArea strip in Strips)
            sum += Land.GetShare(strip.Move(view));
        return sum / (Strips.Length + 1);
    }

    /// <returns>What it costs that the heart is too far from the middle, as a fraction of all weights.</returns>
    private float GetImbalance(Vector2 view)
    {
        if (Heart is not { } heart)
            return 0;
        Vector2 place = (heart - view - Free.Middle) / Free.Size;
        Vector2 aside = (heart - Ahead) / Free.Size;
        Vector2 wanted = Vector2.Clamp(aside - Vector2.Clamp(aside, -s_Inland, s_Inland), -s_MostAside, s_MostAside);
        Vector2 away = place - Vector2.Clamp(place, wanted - s_Slack, wanted + s_Slack);
        return Vector2.Dot(s_ImbalanceCost, away * away);
    }

    /// <param name="seen">Relative to the view's middle.</param>
    public bool Shows(ViewArea seen) => All.Contains(seen) && IsAboveCards(seen) && !IsCovered(seen);

    /// <summary>Whether a panel or an edge of the screen hides a part of what is seen.</summary>
    public bool Hides(ViewArea seen) => IsCovered(seen) || (Outer.Overlaps(seen) && !All.Contains(seen));

    private bool IsAboveCards(ViewArea seen) => seen.Low.Y >= Nearest;

    private bool IsCovered(ViewArea seen)
    {
        foreach (ViewArea panel in Panels)
        {
            if (panel.Overlaps(seen))
                return true;
        }

        return false;
    }
}
