namespace Ironvale.Game;

/// <summary>
/// What the player held when the server was asked about attacks. He goes on while the answer is on its way, and what he
/// collects or spends meanwhile is no theft.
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

    /// <summary>How an amount has changed on the server.</summary>
    public long GetChange(CurrencyType type, long[] amounts)
    {
        int slot = (int)BraskUtil.ConvertCurrency(type);
        return slot >= 0 && slot < Math.Min(amounts.Length, m_Amounts.Length) ? amounts[slot] - m_Amounts[slot] : 0;
    }

    public bool WasCollected(PlayerBuilding building) => building.GetUncollectedProduction() < m_Uncollected.GetValueOrDefault(building);

    public void Close() => CurrencyManager.OnCurrencySet -= Note;

    /// <summary>Answers to what was asked before are without the thefts.</summary>
    private void Note(string source = "") => m_Amounts = CurrencyManager.Instance.GetCurrencies();
}
