namespace Ironvale.Server;

/// <summary>How many battles still pay loot before the next refill.</summary>
internal sealed class CargoCharges
{
    public int Left { get; set; }
    public long PeriodStart { get; set; }

    /// <summary>Refills the charges if their period is over.</summary>
    public void Refresh(DesignTables tables, long now) => Set(Read().At(tables, UnixTime.ToDate(now)));

    public int GetResetPrice(DesignTables tables, long now) => Read().GetResetPrice(tables, UnixTime.ToDate(now));

    private BattleCargo Read() => new(Left, UnixTime.ToDate(PeriodStart));

    private void Set(BattleCargo cargo)
    {
        Left = cargo.Charges;
        PeriodStart = UnixTime.ToSeconds(cargo.PeriodStart);
    }
}
