namespace Ironvale.Game;

/// <summary>A list entry: its record, its position, and its row while it is visible.</summary>
internal sealed class DataSourceInternal(ScrollBox2DataSource data, double landsAt, bool animated)
{
    public ScrollBox2DataSource ExternalData => data;

    public ScrollBox2SizeOverride? SizeOverride { get; } = data as ScrollBox2SizeOverride;

    /// <summary>The upper left corner within the content, with y down; null while filtered out.</summary>
    public Vector2? Position { get; set; }

    /// <summary>As of the last layout.</summary>
    public Vector2 Size { get; set; }

    public ListItemInternal? ListItem { get; set; }

    /// <summary>The game time in seconds at which its row starts its drop-in animation.</summary>
    public double LandsAt => landsAt;

    /// <summary>True until its row has played the drop-in animation.</summary>
    public bool Animated { get; set; } = animated;

    /// <summary>The number of the last visibility pass that found it visible.</summary>
    public int SeenIn { get; set; }

    public void CleanUp()
    {
        ListItem?.CleanUp();
        ListItem = null;
    }
}
