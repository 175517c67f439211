namespace Ironvale.Game.UI;

/// <summary>A bar over the battle with the signs beside it, and the place that <see cref="MarkLayout"/> has found for them. In pixels.</summary>
internal sealed class MarkPlace
{
    /// <summary>Who it belongs to.</summary>
    public Unit? Owner { get; set; }

    public BarRank Rank { get; set; } = BarRank.Usual;

    /// <summary>Where the bar would be if nothing were in the way.</summary>
    public Rect Home { get; set; }

    /// <summary>How far it may move to the side and up. Bars of buildings may also sink onto these.</summary>
    public Vector2 Reach { get; set; }

    /// <summary>How wide the signs beside it are; 0 without any.</summary>
    public float SignWidth { get; set; }

    /// <summary>Whether it would be shown if there were room.</summary>
    public bool IsWanted { get; set; }

    public bool HasRoom { get; set; }

    /// <summary>A more urgent one is in the same spot, so this one shrinks.</summary>
    public bool IsMinor { get; set; }

    /// <summary>From home to its place.</summary>
    public Vector2 Way { get; set; }

    /// <summary>The signs are at the left end of the bar, as they would seem to belong to somebody else at the right one.</summary>
    public bool IsSignLeft { get; set; }

    /// <summary>Until then, it stays unless something gets in its way. What is shown only for a moment is gone by then.</summary>
    public double Settled { get; set; }

    /// <summary>What its place cost when it was last compared with others.</summary>
    public float Cost { get; set; }

    /// <summary>What it takes with its sign.</summary>
    public Rect Area => GetArea(Way, IsSignLeft);

    public Rect GetArea(Vector2 way, bool isSignLeft)
    {
        Rect bar = Home.Move(way);
        return bar with { X = isSignLeft ? bar.X - SignWidth : bar.X, Width = bar.Width + SignWidth };
    }
}
