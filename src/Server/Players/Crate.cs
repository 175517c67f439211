namespace Ironvale.Server;

/// <summary>A crate in one of a faction's slots.</summary>
internal sealed class Crate
{
    public required string Type { get; set; }

    /// <summary>True once unlocking has begun; always true for free crates.</summary>
    public bool Unlocking { get; set; }

    /// <summary>When the unlock began; for a free crate, when it is ready.</summary>
    public long StartTime { get; set; }
    public int Stars { get; set; }
    public int PvpTier { get; set; } = 1;
}
