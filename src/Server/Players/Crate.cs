namespace Ironvale.Server;

/// <summary>A crate that waits in a slot of its side.</summary>
internal sealed class Crate
{
    public required string Type { get; set; }

    /// <summary>The unlock has begun. A free crate counts down by itself and is always so.</summary>
    public bool Unlocking { get; set; }

    /// <summary>When the unlock began; for a free crate, when it is ready.</summary>
    public long StartTime { get; set; }
    public int Stars { get; set; }
    public int PvpTier { get; set; } = 1;
}
