namespace Ironvale.Game;

/// <summary>The ground that a view shows between the panels of a screen, relative to its middle: to the right and away from the viewer.</summary>
/// <param name="Low">Its near left corner, in metres.</param>
/// <param name="High">Its far right corner.</param>
/// <param name="Edge">Nearer ground is off the screen.</param>
/// <param name="Covered">Nearer ground is off the screen or behind the lower panels.</param>
/// <param name="Bounds">Between these places lies the middle of each view that is allowed.</param>
internal readonly record struct ViewWindow(Vector2 Low, Vector2 High, float Edge, float Covered, (Vector2 Least, Vector2 Most) Bounds)
{
    public Vector2 Size => High - Low;

    public Vector2 Middle => (Low + High) / 2;

    /// <summary>Returns the nearest view that is allowed.</summary>
    public Vector2 Confine(Vector2 view) => Vector2.Clamp(view, Bounds.Least, Bounds.Most);

    public bool Shows(Vector2 place, Vector2 view)
    {
        Vector2 apart = place - view;
        return apart.X >= Low.X && apart.X <= High.X && apart.Y >= Low.Y && apart.Y <= High.Y;
    }

    public bool Covers(Vector2 place, Vector2 view)
    {
        Vector2 apart = place - view;
        return apart.X >= Low.X && apart.X <= High.X && apart.Y >= Edge && apart.Y < Covered;
    }

    /// <summary>Returns the weight of what a view shows, less that of what it has behind the lower panels.</summary>
    public float Weigh((Vector2 Place, float Weight)[] places, Vector2 view)
    {
        float sum = 0;
        foreach ((Vector2 place, float weight) in places)
            sum += Shows(place, view) ? weight : Covers(place, view) ? -weight : 0;
        return sum;
    }
}
