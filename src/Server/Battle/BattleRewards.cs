namespace Ironvale.Server;

/// <summary>The gains and losses of a battle.</summary>
internal sealed class BattleRewards
{
    public long Metal { get; set; }
    public long Oil { get; set; }
    public long Gold { get; set; }
    public int Trophies { get; set; }
    public long Diamonds { get; set; }

    /// <summary>A crate was won; it is lost if no slot is free.</summary>
    public bool WonCrate { get; set; }
    public int? CrateSlot { get; set; }
}
