using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Holds the progress records of one kind of task. The server counts; the game only shows, evaluates and claims.</summary>
public abstract class AchievableManager<TProgress, TData> : AchievableManager
    where TProgress : AchievableProgress<TData>, new()
    where TData : AchievableData
{
    private readonly OrderedDictionary<string, TProgress> m_Achievables = [];
    private bool m_ServerResponse;

    /// <summary>Raised after every list from the server.</summary>
    public event Action? OnServerUpdateComplete;

    /// <summary>Null outside the base and the map.</summary>
    protected static AchievableManager<TProgress, TData>? Instance { get => field.Exists() ? field : null; private set; }

    protected abstract CurrencySource CurrencyRewardAnalyticsSource { get; }

    protected abstract IEnumerable<TData> Rows { get; }

    protected IEnumerable<TProgress> Records => m_Achievables.Values;

    /// <summary>Requests a new list.</summary>
    public virtual void UpdateFromServer() => m_ServerResponse = false;

    /// <summary>Books a currency or item reward at once; a crate arrives with the server's response.</summary>
    public virtual void ClaimAchievable(string id)
    {
        if (GetAchievableProgress(id) is not { } record)
            return;
        record.Claim();
        PendingClaims.Add(id);
        TData row = record.GetData();
        if (row.GetCurrency() is var (currency, amount))
            CurrencyManager.Instance.AddCurrency(currency, amount, CurrencyRewardAnalyticsSource);
        else if (row.ItemRewardID.Length > 0)
            PlayerWallet.Get()!.GetItems().Add(row.ItemRewardID, row.GetRewardQuantity(), "achievable");
    }

    public TProgress? GetAchievableProgress(string id) => m_Achievables.GetValueOrDefault(id);

    public TData? GetAchievableData(string id) => GetAchievableProgress(id)?.GetData();

    /// <summary>The records whose predecessor is claimed, by priority.</summary>
    /// <param name="showComplete">Includes the claimed ones.</param>
    public virtual List<TProgress> GetAllProgresses(bool showComplete = false) =>
    [
        .. Records.Where(record => record.IsClaimed ? showComplete : CheckReq(record.GetData()))
            .OrderByDescending(static record => record.GetData().Priority),
    ];

    public int GetCompleteCount() => Records.Count(static record => record.IsClaimed);

    public bool AllComplete() => Records.All(static record => record.IsClaimed);

    public bool AnyClaimable() => Records.Any(static record => record.IsComplete);

    /// <summary>How many listed rewards wait to be collected.</summary>
    public int CountClaimable() => GetAllProgresses().Count(static record => record.IsComplete);

    public int CountNew() => GetAllProgresses().Count(static record => record.IsNew());

    public bool CheckReq(TData data) => data.RequiredID.Length == 0 || GetAchievableProgress(data.RequiredID)?.IsClaimed == true;

    public void EvaluateAll()
    {
        if (!m_ServerResponse)
            return;
        foreach (TProgress record in Records.Where(static record => record.AchievableCurrentState == AchievableState.Available))
        {
            record.Evaluate();
            if (record.IsComplete)
                ToastCompletedAchievable(record.GetData());
        }
    }

    protected static void QueueToast(string title, TData data) => ToastScreen.QueueToast(new ToastData
    {
        title = title,
        desc = data.GetTextDescription(),
        iconSprite = data.ItemImageSprite.Length > 0 ? SpriteLoader.GetAchievementImage(data.ItemImageSprite) : null,
    });

    protected abstract void ToastCompletedAchievable(TData data);

    protected override bool OnServerResponse(GetAchievableListResponse? list, string claimedID)
    {
        m_ServerResponse = true;
        OnServerUpdateComplete?.Invoke();
        EvaluateAll();
        return list != null;
    }

    /// <summary>Replaces all records with those of a list's section.</summary>
    /// <param name="updates">The section.</param>
    /// <param name="findRow">Returns null for an entry that is left out.</param>
    protected void Replace<TUpdate>(IEnumerable<TUpdate> updates, Func<TUpdate, TData?> findRow)
        where TUpdate : AchievableUpdate
    {
        m_Achievables.Clear();
        foreach (TUpdate update in updates)
        {
            if (findRow(update) is { } row)
                AddRecord(row).Init(row, update);
        }

        foreach (string id in PendingClaims)
            GetAchievableProgress(id)?.Claim();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Instance = this;
        foreach (TData row in Rows)
            AddRecord(row).Init(row);
    }

    protected override IEnumerator LoadingUpdate()
    {
        UpdateFromServer();
        yield return Wait.Until(() => m_ServerResponse);
    }

    private TProgress AddRecord(TData row)
    {
        var record = new TProgress();
        m_Achievables[row.ID] = record;
        return record;
    }
}
