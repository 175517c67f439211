namespace Ironvale.Game;

/// <summary>What happened to the base while the player was away.</summary>
public sealed class PlayerAttackedData : UI.IScreenData
{
    /// <summary>Balance changes; stolen amounts are negative.</summary>
    public long mineralLoss;
    public long oilLoss;
    public long intelLoss;

    /// <summary>What the listed attackers took. Part of it comes from producers, which doesn't change a balance.</summary>
    public long stolenMinerals;
    public long stolenOil;
    public long stolenIntel;

    public List<AttackStats> attackStats { get; } = [];

    /// <summary>The last battle that the report covers; null on a device's first visit.</summary>
    public int? LastID { get; set; }

    public bool IsSettled { get; private set; }

    public bool HasNews => mineralLoss < 0 || oilLoss < 0 || intelLoss < 0 || attackStats.Count > 0;

    /// <summary>A report that the player has not seen comes again on the next visit.</summary>
    public void MarkSeen()
    {
        if (LastID is { } id)
            PlayerPreferences.SetLastAttackReport(id);
    }

    /// <summary>Applies the changes once. Balances that the server sends meanwhile already include them.</summary>
    public void Settle()
    {
        if (IsSettled)
            return;
        Forget();
        CurrencyManager wallet = CurrencyManager.Instance;
        wallet.ApplyServerChange(CurrencyType.Metal, mineralLoss, CurrencySource.pvp_defeat);
        wallet.ApplyServerChange(CurrencyType.Oil, oilLoss, CurrencySource.pvp_defeat);
        wallet.ApplyServerChange(CurrencyType.Gold, intelLoss, CurrencySource.pvp_defeat);
    }

    /// <summary>Defers the changes until the player has read the report.</summary>
    public void Wait() => CurrencyManager.OnCurrencySet += Forget;

    private void Forget(string source = "")
    {
        CurrencyManager.OnCurrencySet -= Forget;
        IsSettled = true;
    }
}
