namespace Ironvale.Server;

/// <summary>The boat that delivers Credits from a faction's areas.</summary>
internal sealed class CreditBoat
{
    /// <summary>When the current rate took effect.</summary>
    public long StartTime { get; set; }

    /// <summary>The number of areas held since then.</summary>
    public int Areas { get; set; }

    /// <summary>The amount accumulated before then.</summary>
    public long Amount { get; set; }
}
