namespace Ironvale.Server;

/// <summary>The boat that brings credits from the areas a side holds.</summary>
internal sealed class CreditBoat
{
    /// <summary>Since when it loads at the present rate.</summary>
    public long StartTime { get; set; }

    /// <summary>Areas held since then.</summary>
    public int Areas { get; set; }

    /// <summary>Loaded before that.</summary>
    public long Amount { get; set; }
}
