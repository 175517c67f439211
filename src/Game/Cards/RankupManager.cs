using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Sends one rank-up request at a time and applies the server's response.</summary>
public sealed class RankupManager : Singleton<RankupManager>
{
    private const string NULL_RESPONSE = "OnTryRankupResponse is error : response is null";

    private bool m_IsRequest;

    /// <summary>True if the card has a further rank and the player owns everything it costs.</summary>
    public static bool CanAffordNextRank(IRosterItem card) =>
        GetNextRank(card) is { } next && CostDataUtility.CanAfford(DBManager.Tables.Costs.GetCollection(next.CostCoreID)?.Rows);

    public static RankupData? GetNextRank(IRosterItem card) =>
        card is RosterUnit && DBManager.Tables.Rankups.Get(card.GetSquadData().m_Name, card.GetRank() + 1) is { Hidden: false } next ? next : null;

    public void TryRankup(UnitData? unitData)
    {
        if (IsBusy())
            return;
        if (unitData == null)
        {
            Log.Error("TryRankup is error : unitData is null");
            return;
        }

        ServerInterface.TryRankup(unitData.m_Name);
        m_IsRequest = true;
    }

    /// <summary>Needs a development server.</summary>
    public void TryAllRankup()
    {
        if (IsBusy())
            return;
        ServerInterface.TryAllRankup();
        m_IsRequest = true;
    }

    public void OnTryRankupResponse(RankupResponse? response)
    {
        m_IsRequest = false;
        if (response?.unit is not { } unit)
        {
            Log.Error(NULL_RESPONSE);
            return;
        }

        PlayerWallet.Get()!.UpdateCard(unit);
        Pay(unit, response.items ?? []);
        if (response.cur != null)
            CurrencyManager.Instance.SetCurrencies(response.cur, CurrencySource.RankUpgrade);
        AchievableManager.UpdateAchievables(response.achievables, "");
        if (UnitCollection.GetIfOpen() is { } room)
        {
            if (room.IsShowing(unit.coreid))
                room.PlayRankupFX(unit.rank ?? 0);
            room.UpdateStatsPanel();

            // The next rank is offered in the same place, and a double click would buy it unseen.
            room.GetCanvas().SuspendInput();
        }

        BraskAnalyticsManager.Instance?.RankUpAnalytics(unit);
    }

    public void OnTryAllRankupResponse(RankupAllResponse? response)
    {
        m_IsRequest = false;
        if (response?.units == null)
        {
            Log.Error(NULL_RESPONSE);
            return;
        }

        foreach (CardUpdate card in response.units.Values)
            PlayerWallet.Get()!.UpdateCard(card);
    }

    public void OnRequestError()
    {
        Log.Error("RankupManager : Current Request is failed");
        m_IsRequest = false;
    }

    protected override void WhenEnabled() => GameFlowManager.OnLoggedIn += ForgetRequest;

    protected override void WhenDisabled() => GameFlowManager.OnLoggedIn -= ForgetRequest;

    /// <summary>The server's counts may include items of a crate that has yet to show and book them, so only the price is deducted.</summary>
    private static void Pay(CardUpdate unit, CardUpdate[] paid)
    {
        string price = DBManager.Tables.Rankups.Get(unit.coreid, unit.rank ?? 0)?.CostCoreID ?? "";
        foreach (CostData cost in DBManager.Tables.Costs.GetCollection(price)?.Rows ?? [])
        {
            if (Array.Exists(paid, item => item.coreid == cost.KeyValue))
                PlayerWallet.Get()!.GetItems().Add(cost.KeyValue, (int)-cost.Quantity);
        }
    }

    private void ForgetRequest() => m_IsRequest = false;

    private bool IsBusy()
    {
        if (m_IsRequest)
            Log.Warning("Requesting is already processing");
        return m_IsRequest;
    }
}
