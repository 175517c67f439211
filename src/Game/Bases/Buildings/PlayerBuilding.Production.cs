namespace Ironvale.Game;

/// <summary>Production, storage and collection of resources.</summary>
public sealed partial class PlayerBuilding
{
    private readonly SafeStopwatch m_ProductionTimer = new();
    private CurrencyType m_ProductionType = CurrencyType.None;
    private ResourceProduction? m_Production;
    private int m_StorageCapacity;

    /// <summary>
    /// A double: beyond a few thousand, one frame's increment is lost in a float and the client would fall behind the server.
    /// </summary>
    private double m_UncollectedProduction;
    private ResourceCollectionMarker? m_ResourceCollectionMarker;

    /// <summary>Set when a collection failed because storage was full; the marker stays hidden until there is space.</summary>
    private bool m_ResourceCollectionMarkerHidden;

    /// <summary>Raised with the amount and its fraction of the building's capacity.</summary>
    public event Action<int, float>? OnResourceCollected;

    /// <summary>None for buildings that neither produce nor store.</summary>
    public CurrencyType GetProductionType() => m_ProductionType;

    public int GetProductionPerHour() => m_Production?.m_ProductionRatePerHour ?? 0;

    /// <summary>For a producer, the most it can hold; for a storage building, the capacity it adds.</summary>
    public int GetStorageCapacity() => m_StorageCapacity;

    public int GetUncollectedProduction() => (int)m_UncollectedProduction;

    public bool IsBelowCollectionNotificationThreshold() => m_UncollectedProduction < GetCollectionThreshold();

    /// <summary>True when the player's storage for its currency is full.</summary>
    public bool OverMaxStorageCapacity() => BraskUtil.OverMaxStorageCapacity(m_ProductionType);

    public bool IsCollectionAvailable() => !IsUnderConstruction() && !IsBelowCollectionNotificationThreshold();

    /// <param name="force">Collect even if no marker is shown.</param>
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
        if (PlayerWallet.Get()?.HasTutorialKey(TutorialKey.ResourceChunk) == false)
        {
            amount = m_StorageCapacity;
            percent = 1;
        }
        UI.WorldUINotificationManager.Get()?.NotifyCollected(amount, percent, this);
        CurrencyManager.Instance.AddCurrency(m_ProductionType, amount, CurrencySource.collect_resources);
        PlayerBase.DoResourceCollection(this);
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_COLLECT_RESOURCES);
        OnResourceCollected?.Invoke(amount, percent);
    }

    public void ForceSpawnCollectionMarker()
    {
        if (m_ProductionType != CurrencyType.None && !m_ResourceCollectionMarker.Exists())
            m_ResourceCollectionMarker = UI.WorldUINotificationManager.Get()?.SpawnResourceMarker(this);
    }

    /// <summary>Sets the amount left after a raid. It includes what was produced while the player was not in the base.</summary>
    public void ProcessProductionAttack(ResourceBuilding left)
    {
        m_UncollectedProduction = left.uncollectedResource;
        m_ProductionTimer.Reset();
    }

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
            m_Production = production;
            m_ProductionType = production.m_ProductionType;
            m_StorageCapacity = Math.Max(m_StorageCapacity, production.m_ProductionCapacity);
        }
    }

    /// <summary>Uses wall-clock time; nothing is produced during construction.</summary>
    private void UpdateProduction()
    {
        if (m_Production == null)
            return;
        if (!IsCompleted())
        {
            m_ProductionTimer.Reset();
            return;
        }

        float seconds = MathF.Max(m_ProductionTimer.GetUpdatedDeltaTime(), 0);
        m_UncollectedProduction = ResourceRules.GetUncollected(m_Production, m_UncollectedProduction, seconds);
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
        && (TutorialChunkPlayer.IsBaseTutorialComplete() || TutorialManager.InProgress(TutorialKey.ResourceChunk))
        && IsCollectionAvailable();

    private void RefuseCollection()
    {
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_COLLECT_STORAGEFULL);
        m_ResourceCollectionMarkerHidden = true;
        UI.WorldUINotificationManager.NotifyOverMaxStorage();
    }

    private void RemoveCollectionMarker()
    {
        if (m_ResourceCollectionMarker.Exists())
            m_ResourceCollectionMarker.Destroy();
        m_ResourceCollectionMarker = null;
    }

    private float GetCollectionThreshold()
    {
        // The first collection grants the key, and the lesson goes on after it.
        bool isFirst = TutorialManager.InProgress(TutorialKey.ResourceChunk) && !TutorialManager.Owns(TutorialKey.ResourceChunk);
        if (m_ProductionType == CurrencyType.Oil && isFirst)
            return 0;
        return MathF.Ceiling(GlobalTunableDB.Instance.ResourceCollectionNotificationThreshold * m_StorageCapacity);
    }
}
