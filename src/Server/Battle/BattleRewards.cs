namespace Ironvale.Server;

/// <summary>What a battle brought, or cost.</summary>
internal sealed class BattleRewards
{
    public long Metal { get; set; }
    public long Oil { get; set; }
    public long Gold { get; set; }
    public int Trophies { get; set; }
    public long Diamonds { get; set; }

    /// <summary>A crate was won; it is lost when there is no place for it.</summary>
    public bool WonCrate { get; set; }
    public int? CrateSlot { get; set; }
}
