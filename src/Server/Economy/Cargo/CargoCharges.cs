namespace Ironvale.Server;

/// <summary>How many battles still pay loot before the next refill.</summary>
internal sealed class CargoCharges
{
    public int Left { get; set; }
    public long PeriodStart { get; set; }

    /// <summary>Refills the charges if their period is over.</summary>
    public void Refresh(DesignTables tables, long now) => Set(Read().At(tables, DateTime.UnixEpoch.AddSeconds(now)));

    public int GetResetPrice(DesignTables tables, long now) => Read().GetResetPrice(tables, DateTime.UnixEpoch.AddSeconds(now));

    private BattleCargo Read() => new(Left, DateTime.UnixEpoch.AddSeconds(PeriodStart));

    private void Set(BattleCargo cargo) =>
        (Left, PeriodStart) = (cargo.Charges, (long)(cargo.PeriodStart - DateTime.UnixEpoch).TotalSeconds);
}
