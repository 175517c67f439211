namespace Ironvale.Server;

/// <summary>A building of a player's base.</summary>
internal sealed class Building
{
    /// <summary>Full name of its row; while work goes on, of the level it is going to have.</summary>
    public required string Type { get; set; }
    public float X { get; set; }
    public float Z { get; set; }

    /// <summary>When the present work began; 0 while there is none.</summary>
    public long WorkStarted { get; set; }

    /// <summary>What it had produced at <see cref="CountedAt"/> and nobody collected yet.</summary>
    public double Produced { get; set; }
    public long CountedAt { get; set; }

    /// <summary>Its first harvest, which the tutorial pays in full, was paid.</summary>
    public bool HarvestGiven { get; set; }
}
