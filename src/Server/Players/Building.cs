namespace Ironvale.Server;

/// <summary>A building of a player's base.</summary>
internal sealed class Building
{
    /// <summary>The full name of its row; during an upgrade, that of the new level.</summary>
    public required string Type { get; set; }
    public float X { get; set; }
    public float Z { get; set; }

    /// <summary>When the current construction began; 0 if there is none.</summary>
    public long WorkStarted { get; set; }

    /// <summary>The uncollected amount as of <see cref="CountedAt"/>.</summary>
    public double Produced { get; set; }
    public long CountedAt { get; set; }

    /// <summary>True once its first harvest, which the tutorial pays in full, has been paid.</summary>
    public bool HarvestGiven { get; set; }
}
