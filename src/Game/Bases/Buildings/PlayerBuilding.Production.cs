namespace Ironvale.Game;

/// <summary>What a building makes or stores, and how the player gets it.</summary>
public sealed partial class PlayerBuilding
{
    private const float SECONDS_PER_HOUR = 3600;

    private readonly SafeStopwatch m_ProductionTimer = new();
    private CurrencyType m_ProductionType = CurrencyType.None;
    private int m_ProductionPerHour;
    private int m_StorageCapacity;

    /// <summary>What a frame adds is too small for a float once some thousands are there: the game would fall behind its server.</summary>
    private double m_UncollectedProduction;
    private ResourceCollectionMarker? m_ResourceCollectionMarker;

    /// <summary>The player was refused for lack of room and is not asked again before there is some.</summary>
    private bool m_ResourceCollectionMarkerHidden;

    /// <summary>The amount, and its share of what the building holds.</summary>
    public event Action<int, float>? OnResourceCollected;

    /// <summary>None for what neither makes nor stores anything.</summary>
    public CurrencyType GetProductionType() => m_ProductionType;

    public int GetProductionPerHour() => m_ProductionPerHour;

    /// <summary>What a producer holds at most; of a store, the room it adds.</summary>
    public int GetStorageCapacity() => m_StorageCapacity;

    public int GetUncollectedProduction() => (int)m_UncollectedProduction;

    public bool IsBelowCollectionNotificationThreshold() => m_UncollectedProduction < GetCollectionThreshold();

    /// <summary>The player has no room for what it makes.</summary>
    public bool OverMaxStorageCapacity() =>
        CurrencyManager.Instance.GetAmountOf(m_ProductionType) >= PlayerBase.GetStorageCapacityForType(m_ProductionType);

    public bool IsCollectionAvailable() => !IsUnderConstruction() && !IsBelowCollectionNotificationThreshold();

    /// <param name="force">Collect although no marker asks for it.</param>
    public void CollectProduction(bool force)
    {
        if (!CanCollect(force))
            return;
        RemoveCollectionMarker();
        if (OverMaxStorageCapacity())
        {
            RefuseCollection();
            return;
        }

        int amount = GetUncollectedProduction();
        float percent = m_StorageCapacity > 0 ? (float)Math.Clamp(m_UncollectedProduction / m_StorageCapacity, 0, 1) : 1;
        m_UncollectedProduction -= amount;
        if (PlayerWallet.Get()?.HasKey((int)TutorialKey.ResourceChunk) == false)
            (amount, percent) = (m_StorageCapacity, 1);
        UI.WorldUINotificationManager.Get()?.NotifyCollected(amount, percent, this);
        PlayerBase.DoResourceCollection(this);
        CurrencyManager.Instance.AddCurrency(m_ProductionType, amount, CurrencySource.collect_resources);
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_COLLECT_RESOURCES);
        OnResourceCollected?.Invoke(amount, percent);
    }

    public void ForceSpawnCollectionMarker()
    {
        if (m_ProductionType != CurrencyType.None && !m_ResourceCollectionMarker.Exists())
            m_ResourceCollectionMarker = UI.WorldUINotificationManager.Get()?.SpawnResourceMarker(this);
    }

    /// <summary>What a raid has left.</summary>
    public void SetUncollectedProduction(int amount) => m_UncollectedProduction = amount;

    public void CheatSetUncollectedProductionPercent(float percent) =>
        m_UncollectedProduction = (int)(Math.Clamp(percent, 0, 1) * m_StorageCapacity);

    private void UpdateProductionAndStorageStats()
    {
        if (m_Data == null)
            return;
        if (m_Data.m_BuildingAbilities.Contains(BuildingAbility.StoreResource) && ResourceStorageDB.Get(m_Data.m_FullName) is { } storage)
        {
            m_ProductionType = storage.m_ResourceType;
            m_StorageCapacity = Math.Max(m_StorageCapacity, storage.m_ResourceCapacityGlobal);
        }

        if (m_Data.IsProducer() && ResourceProductionDB.Get(m_Data.m_FullName) is { } production)
        {
            m_ProductionType = production.m_ProductionType;
            m_ProductionPerHour = production.m_ProductionRatePerHour;
            m_StorageCapacity = Math.Max(m_StorageCapacity, production.m_ProductionCapacity);
        }
    }

    /// <summary>Goes by the wall clock; time under construction makes nothing.</summary>
    private void UpdateProduction()
    {
        if (!IsProducer())
            return;
        if (!IsCompleted())
        {
            m_ProductionTimer.Reset();
            return;
        }

        float seconds = MathF.Max(m_ProductionTimer.GetUpdatedDeltaTime(), 0);
        m_UncollectedProduction = Math.Min(m_UncollectedProduction + (m_ProductionPerHour / SECONDS_PER_HOUR * seconds), m_StorageCapacity);
    }

    private void UpdateCollectionMarker()
    {
        if (m_ResourceCollectionMarkerHidden)
        {
            m_ResourceCollectionMarkerHidden = OverMaxStorageCapacity();
            return;
        }

        bool isBelow = IsBelowCollectionNotificationThreshold();
        if (IsProducer() && !isBelow && !IsUnderConstruction())
            ForceSpawnCollectionMarker();
        else if (isBelow || IsUnderConstruction())
            RemoveCollectionMarker();
    }

    private bool CanCollect(bool force) =>
        m_ProductionType != CurrencyType.None
        && (force || m_ResourceCollectionMarker.Exists())
        && (Features.Tutorial is not { IsBaseTutorialComplete: false } tutorial || tutorial.InProgress(TutorialKey.ResourceChunk))
        && IsCollectionAvailable();

    private void RefuseCollection()
    {
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_COLLECT_STORAGEFULL);
        m_ResourceCollectionMarkerHidden = true;
        UI.ToastScreen.QueueToast(LocUtil.Localize("Text_ResourceNotification_MaxCapacity"));
    }

    private void RemoveCollectionMarker()
    {
        if (m_ResourceCollectionMarker.Exists())
            m_ResourceCollectionMarker.Destroy();
        m_ResourceCollectionMarker = null;
    }

    private float GetCollectionThreshold()
    {
        if (m_ProductionType == CurrencyType.Oil && Features.Tutorial is { IsBaseTutorialComplete: false } tutorial && tutorial.InProgress(TutorialKey.ResourceChunk))
            return 0;
        return MathF.Ceiling(GlobalTunableDB.Instance.ResourceCollectionNotificationThreshold * m_StorageCapacity);
    }
}
