namespace Ironvale.Game;

/// <summary>A record in a list, where it stands, and the row that shows it while it is in sight.</summary>
internal sealed class DataSourceInternal(ScrollBox2DataSource data, double landsAt, bool animated)
{
    public ScrollBox2DataSource ExternalData => data;

    public ScrollBox2SizeOverride? SizeOverride { get; } = data as ScrollBox2SizeOverride;

    /// <summary>Upper left corner, downwards from that of the content; none while it is filtered out.</summary>
    public Vector2? Position { get; set; }

    /// <summary>As of the last layout.</summary>
    public Vector2 Size { get; set; }

    public ListItemInternal? ListItem { get; set; }

    /// <summary>Game time in seconds at which its row begins to fall into its place.</summary>
    public double LandsAt => landsAt;

    /// <summary>Its row still has to land.</summary>
    public bool Animated { get; set; } = animated;

    /// <summary>The last look through the list that found it in sight.</summary>
    public int SeenIn { get; set; }

    public void CleanUp()
    {
        ListItem?.CleanUp();
        ListItem = null;
    }
}
