using Ironvale.Game.UI;
using static Ironvale.Game.LootCargo;

namespace Ironvale.Game;

/// <summary>
/// Runs the opening of a crate: the drop, the reveal, and the delivery of cards and items at the end. The server's result may arrive before
/// or after the drop has finished; results that arrive during another sequence wait for their turn.
/// </summary>
public sealed partial class CargoManager : Behaviour
{
    private static CargoManager? s_Singleton;

    private readonly Queue<Delivery> m_Queue = [];
    private CargoOpenedResult? m_CargoOpenedResults;
    private CargoOpenedResult? m_CachedCargo;
    private string m_CargoCoreID = "";
    private Action? m_OnCleanup;
    private string m_SourceString = "";
    private string? m_StoreItemID;
    private CargoPresentationType m_PresentationType;

    static CargoManager() => Host.OnReset(static () => OnCardsCollected = null);

    /// <summary>Raised with the number of cards that have moved from a crate into the wallet.</summary>
    public static event Action<int>? OnCardsCollected;

    /// <summary>A result with everything needed to show it.</summary>
    private sealed record Delivery(
        CargoOpenedResult Result, string Source, CargoPresentationType Type, string? StoreItemID = null, Action? OnFinished = null);

    public static CargoManager? Instance => s_Singleton.Exists() ? s_Singleton : null;

    public static bool IsCargoSequenceActive => Instance?.CargoDropSequence?.IsActive() == true;

    [Authored] public GachaSequence? RewardCanvas { get; private set; }

    [Authored] public CargoDropSequence? CargoDropSequence { get; private set; }

    /// <summary>The crate of the running or last sequence.</summary>
    public string CargoCoreID => m_CargoCoreID;

    private static ScreenManager Screens => ScreenManager.Get();

    private static bool MustWait => IsCargoSequenceActive || IsPageOpeningCrates || PlayerAttention.IsTaken() || Screens.IsAnyScreenLoading;

    /// <summary>These pages open crates of their own, which can't start beside another one.</summary>
    private static bool IsPageOpeningCrates => LoginRewardScreen.Get()?.IsClaimingAll == true || Screens.IsScreenOpen(ScreenType.PlayerProgression);

    /// <summary>Starts the drop; the result must follow through <see cref="SetCargoSequenceResults"/>.</summary>
    /// <returns>False if another sequence is running or the scene has no crate room.</returns>
    public static bool StartCargoSequence(string cargoCoreID, Action? onCleanup, CargoPresentationType type = CargoPresentationType.Normal)
    {
        Screens.CloseScreen(ScreenType.Social);
        if (IsCargoSequenceActive)
        {
            Log.Error("CargoManager.ShowRewardsCanvas() Cargo sequence is already active, wait for it to complete first");
            return false;
        }

        if (Instance is not { } manager)
            return false;
        manager.m_CargoCoreID = cargoCoreID;
        manager.m_OnCleanup = onCleanup;
        manager.m_PresentationType = type;
        manager.CargoDropSequence!.StartSequence(cargoCoreID, onCleanup, type);
        return true;
    }

    /// <summary>
    /// Shows a result that is already known, after any sequences that are running or queued. Open pages wait behind the crate, so nothing
    /// needs to be reopened afterwards.
    /// </summary>
    public static void StartCargoSequence(
        string source, CargoOpenedResult result, Action? onFinished = null, CargoPresentationType type = CargoPresentationType.Normal)
    {
        Report(result, source, type, null);
        Present(new Delivery(result, source, type, OnFinished: onFinished));
    }

    /// <summary>Hands a result to the running sequence. Without one, it goes straight into the wallet.</summary>
    public static void SetCargoSequenceResults(
        CargoOpenedResult result,
        string source,
        CargoPresentationType type = CargoPresentationType.Normal,
        string? storeItemID = null,
        CargoState? stateBefore = null)
    {
        if (Str.IsEmpty(result.cargoCoreID))
            result.cargoCoreID = Instance?.m_CargoCoreID ?? "";
        SetCurrencies(result, source);
        Report(result, source, type, stateBefore);
        Deliver(new Delivery(result, source, type, storeItemID));
    }

    /// <summary>Drops the crate again with a new result; the replaced one never reaches the wallet.</summary>
    public static void StartCargoReroll(CargoOpenedResult result)
    {
        if (Instance is { } manager && IsCargoSequenceActive)
        {
            manager.m_CachedCargo = manager.m_CargoOpenedResults = null;
            manager.CargoDropSequence!.CleanUp(isRerolled: true);
            manager.RewardCanvas!.Close();
            StartCargoSequence(manager.m_CargoCoreID, manager.m_OnCleanup, manager.m_PresentationType);
        }

        SetCargoSequenceResults(result, Instance?.m_SourceString ?? "", Instance?.m_PresentationType ?? CargoPresentationType.Normal);
    }

    public void EndCargoSequence()
    {
        if (m_CachedCargo is not { } result)
            return;
        m_CachedCargo = m_CargoOpenedResults = null;

        AddCargoContentsToWallet(result, SOURCE_PREFIX + m_SourceString);
        RewardCanvas!.Close();
        InterceptInputBehaviour.SetIgnoreAll(UnitCollection.GetIfOpen() != null);
        AchievementManager.Get()?.SetAchievableClaimed();
        CargoDropSequence!.CleanUp(isRerolled: false);
        PresentNext();
    }

    /// <summary>The scene ends before these crates are shown, so their contents go straight into the wallet.</summary>
    public void GameStateChanging()
    {
        if (m_CachedCargo is { } result)
            AddCargoContentsToWallet(result, SOURCE_PREFIX + m_SourceString);
        m_CachedCargo = m_CargoOpenedResults = null;
        while (m_Queue.TryDequeue(out Delivery? next))
            Deliver(next);
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenDestroyed()
    {
        if (s_Singleton == this)
            s_Singleton = null;
    }

    protected override void EachFrame()
    {
        PresentNext();
        if (m_CargoOpenedResults is not { } result || !CargoDropSequence!.IsActive() || !CargoDropSequence.IsSequenceComplete())
            return;
        string? storeItemID = m_StoreItemID;
        m_CargoOpenedResults = null;
        m_StoreItemID = null;

        InterceptInputBehaviour.SetIgnoreAll(true);
        RewardCanvas!.Open();

        // Last, because an empty result ends the sequence inside this call.
        RewardCanvas.Init(result, storeItemID);
    }

    private static void Present(Delivery delivery)
    {
        if (Modes.IsChanging)
        {
            Deliver(delivery);
            delivery.OnFinished?.Invoke();
            return;
        }

        if (MustWait && Instance is { } manager)
        {
            manager.m_Queue.Enqueue(delivery);
            return;
        }

        if (delivery.Type == CargoPresentationType.BuyoutGacha || CargoShipmentContentsDB.Contains(delivery.Result.cargoCoreID))
            StartCargoSequence(delivery.Result.cargoCoreID, delivery.OnFinished, delivery.Type);
        Deliver(delivery);
        if (!IsCargoSequenceActive)
            delivery.OnFinished?.Invoke();
    }

    private void PresentNext()
    {
        while (m_Queue.Count > 0 && !MustWait)
            Present(m_Queue.Dequeue());
    }

    private static void Deliver(Delivery delivery)
    {
        if (Instance is not { } manager || !IsCargoSequenceActive || Modes.IsChanging)
        {
            AddCargoContentsToWallet(delivery.Result, SOURCE_PREFIX + delivery.Source);
            AchievementManager.Get()?.SetAchievableClaimed();
        }
        else if (manager.m_CachedCargo != null)
        {
            manager.m_Queue.Enqueue(delivery);
        }
        else
        {
            manager.m_CachedCargo = manager.m_CargoOpenedResults = delivery.Result;
            GachaSequence.Foresee(delivery.Result);
            manager.m_SourceString = delivery.Source;
            manager.m_StoreItemID = delivery.StoreItemID;
            manager.CargoDropSequence!.BestRarity = GachaSequence.ContentsInfo.BestRarityOf(GachaSequence.ContentsInfo.ListOf(delivery.Result));
        }
    }

    private static void Report(CargoOpenedResult result, string source, CargoPresentationType type, CargoState? stateBefore)
    {
        ServerInterface.GetAchievementList();
        if (type == CargoPresentationType.BuyoutGacha)
            BraskAnalyticsManager.Instance?.BuyoutAnalytics(
                BuyoutGachaManager.Instance!.GetActiveGachaDataFromServer(), BuyoutGachaManager.Instance.GetLastBuyoutItemInfo(), quantity: 1);
        else if (!Str.IsEmpty(result.cargoCoreID))
            BraskAnalyticsManager.Instance?.CargoBoxOpenedAnalytics(result, source, stateBefore);
    }
}
