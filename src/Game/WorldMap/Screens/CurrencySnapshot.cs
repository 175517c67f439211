namespace Ironvale.Game;

/// <summary>
/// The player's balances at the time the attack report was requested. Play continues while the response is pending, and what is collected
/// or spent meanwhile must not count as stolen.
/// </summary>
internal sealed class CurrencySnapshot
{
    private readonly Dictionary<PlayerBuilding, int> m_Uncollected =
        PlayerData.GetPlayerBaseData().GetBuildings().ToDictionary(static building => building, static building => building.GetUncollectedProduction());

    private long[] m_Amounts = [];

    public CurrencySnapshot()
    {
        Note();
        CurrencyManager.OnCurrencySet += Note;
    }

    /// <summary>The change of a balance on the server.</summary>
    public long GetChange(CurrencyType type, long[] amounts)
    {
        int slot = (int)BraskUtil.ConvertCurrency(type);
        return slot >= 0 && slot < Math.Min(amounts.Length, m_Amounts.Length) ? amounts[slot] - m_Amounts[slot] : 0;
    }

    public bool WasCollected(PlayerBuilding building) => building.GetUncollectedProduction() < m_Uncollected.GetValueOrDefault(building);

    public void Close() => CurrencyManager.OnCurrencySet -= Note;

    /// <summary>Responses to earlier requests don't include the thefts yet.</summary>
    private void Note(string source = "") => m_Amounts = CurrencyManager.Instance.GetCurrencies();
}
