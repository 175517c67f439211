using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>Keeps the player's record of each event run: the server's copy plus what has happened since, and claims its rewards.</summary>
public sealed class EventProgressionManager : Singleton<EventProgressionManager>
{
    private readonly Dictionary<string, EventProgress> m_Progress = [];

    public void OnLogin()
    {
        m_Progress.Clear();
        GetEventProgress(null);
    }

    public void GetEventProgress(Action? onComplete) => ServerInterface.GetEventProgress(records =>
    {
        UpdateFromServer(records);
        onComplete?.Invoke();
    });

    public void UpdateFromServer(EventProgress[]? records)
    {
        foreach (EventProgress record in records ?? [])
        {
            if (!m_Progress.TryAdd(record.EventInstanceID, record))
                m_Progress[record.EventInstanceID].UpdateFromServer(record);
        }
    }

    public bool TryGetCachedProgress(string eventInstanceID, [NotNullWhen(true)] out EventProgress? progress) =>
        m_Progress.TryGetValue(eventInstanceID, out progress);

    /// <summary>Creates an empty record if there is none.</summary>
    public EventProgress GetCachedProgress(string eventInstanceID)
    {
        if (!TryGetCachedProgress(eventInstanceID, out EventProgress? progress))
        {
            progress = EventProgress.CreateEmpty(eventInstanceID, PlayerWallet.Get()?.GetUserID() ?? "");
            m_Progress[eventInstanceID] = progress;
        }

        return progress;
    }

    public EventProgress? GetCachedProgressForActiveEvent() => EventManager.GetActiveEvent() is { } row ? GetCachedProgress(row.InstanceID) : null;

    /// <summary>The caller must have checked that the reward can be collected.</summary>
    public void ClaimReward(
        string eventInstanceID, string progressionComponentID, string rewardID, Func<ClaimProgressionRewardResponse, bool> onComplete)
    {
        ProgressionRewardDB.Get(rewardID)?.GrantLocally(CurrencySource.event_progression, "event_progress");
        ServerInterface.ClaimEventProgressionReward(eventInstanceID, progressionComponentID, rewardID, onComplete);
        GetCachedProgress(eventInstanceID).SetProgressionRewardCollected(rewardID);
    }

    public void UpdateFromLeaderboard(LeaderboardEntryCollection collection)
    {
        if (collection is EventLeaderboardCollection { LocalEntry: { } own } board
            && LeaderboardComponentDB.Get(board.LeaderboardID) is { } row
            && TryGetCachedProgress(row.GetEventInstanceID(), out EventProgress? progress))
            progress.SetLeaderbaordRankAndPoints(board.LeaderboardID, own.Rank, own.Points);
    }

    public void HandlePurchase(StoreData? offer) => CountPurchase(offer, 1);

    /// <summary>Purchases are counted before the server has answered.</summary>
    public void UndoPurchase(StoreData offer) => CountPurchase(offer, -1);

    /// <summary>Adds points to a track and to each track that it forwards to, once even if the chain loops.</summary>
    public void ReportProgressWithForwarding(ProgressionComponent track, long count)
    {
        foreach (ProgressionComponent next in EventPoints.WithForwarding(DBManager.Tables, track))
        {
            if (!TryGetCachedProgress(next.GetEventInstanceID(), out EventProgress? progress))
                return;
            progress.AddProgress(next.ID, count);
        }
    }

    public void ResetRewardStateForEvent(string eventInstanceID) => m_Progress.GetValueOrDefault(eventInstanceID)?.ResetRewardState();

    public void ResetPurchaseStateForEvent(string eventInstanceID) => m_Progress.GetValueOrDefault(eventInstanceID)?.ResetPurchaseState();

    protected override void WhenEnabled()
    {
        EventManager.OnEventStarted += OnEventStarted;
        EventManager.OnEventFinished += OnEventFinished;
    }

    protected override void WhenDisabled()
    {
        EventManager.OnEventStarted -= OnEventStarted;
        EventManager.OnEventFinished -= OnEventFinished;
    }

    private void CountPurchase(StoreData? offer, int count)
    {
        if (offer?.IsEventItem() == true)
            GetCachedProgressForActiveEvent()?.HandlePurchase(offer.m_ID, count);
    }

    /// <summary>The login's response doesn't list a run that was still far off, and points need a record to go to.</summary>
    private void OnEventStarted(EventData row) => GetCachedProgress(row.InstanceID);

    /// <summary>What is left now comes by mail.</summary>
    private void OnEventFinished(EventData row) => m_Progress.GetValueOrDefault(row.InstanceID)?.SetAllCollected(true);
}
