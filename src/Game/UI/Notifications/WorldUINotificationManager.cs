namespace Ironvale.Game.UI;

/// <summary>Shows gains: amounts that rise from their source, and bursts of icons that fly to their counters.</summary>
public sealed partial class WorldUINotificationManager : Behaviour
{
    /// <summary>The number of icons in a full burst.</summary>
    public const int CURRENCY_EXPLOSION_SIZE = 20;

    private const float ICON_EXPLOSION_STAGGERING_MIN = .015f;
    private const float ICON_EXPLOSION_STAGGERING_MAX = .045f;

    private static WorldUINotificationManager? s_Singleton;

    static WorldUINotificationManager() => Host.OnReset(static () => s_Singleton = null);

    [Authored] public ResourceCollectionMarker? ResourceCollectionMarkerSource { get; private set; }

    [Authored] public UITranslateToAnimationHandler? IconExplosionSource { get; private set; }

    /// <summary>For icons that need an outline to be seen.</summary>
    [Authored] public UITranslateToAnimationHandler? IconExplosionOutlineSource { get; private set; }

    /// <summary>For loot, whose counters stand close together.</summary>
    [Authored] public UITranslateToAnimationHandler? LootSource { get; private set; }

    /// <summary>For what each destroyed building adds to the score.</summary>
    [Authored] public UITranslateToAnimationHandler? ScoreSource { get; private set; }

    /// <summary>For the result of a battle, whose headline and crew it passes below.</summary>
    [Authored] public UITranslateToAnimationHandler? GainSource { get; private set; }

    /// <summary>For rewards on a page with tabs, which it passes on their right.</summary>
    [Authored] public UITranslateToAnimationHandler? TaskSource { get; private set; }

    /// <summary>The start point of flights that begin in the world.</summary>
    [Authored] public RectTransform? IconExplosionFromSource { get; private set; }

    [Authored] public UITranslateToAnimationHandler? FloatingTextSource { get; private set; }
    [Authored] public UITranslateToAnimationHandler? FloatingLevelSource { get; private set; }
    [Authored] public UITranslateToAnimationHandler? FloatingShareSource { get; private set; }

    /// <summary>Hidden by screens that cover the base.</summary>
    [Authored] public Transform? ResourceCollectionMarkerParent { get; private set; }

    [Authored] public SortCanvas? ExplosionCanvas { get; private set; }
    [Authored] public UIScaleAnimationHandler? ScaleAnimationHandler { get; private set; }

    /// <summary>Lights up where a reward leaves a page.</summary>
    [Authored] public UIScaleAnimationHandler? BurstSource { get; private set; }

    public static WorldUINotificationManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static void ShowResourceMarkers(bool shown) => Get()?.ResourceCollectionMarkerParent?.Object.Active = shown;

    /// <summary>Shows collected production; a full producer gives a full burst.</summary>
    public void NotifyCollected(int amount, float percent, PlayerBuilding building)
    {
        if (building.GetUnit() is { } unit)
            NotifyCollected(amount, Maths.Cut(MathF.Ceiling(CURRENCY_EXPLOSION_SIZE * percent)), unit.GetRootTransform(), building.GetProductionType(), null);
    }

    public static void NotifyCollected(long amount, int spawnCount, Transform trans, CurrencyType type, Action? onComplete)
    {
        if (Get() is not { } manager)
            return;
        manager.SpawnFloatingText(amount, SpriteLoader.GetCurrencyImage(type), trans);
        manager.SpawnCurrency(null, trans, type, spawnCount, onComplete, ScreenDepth.Stack);
    }

    public static void NotifyOverMaxStorage() =>
        ToastScreen.QueueToast(new ToastData { desc = LocUtil.Localize("Text_ResourceNotification_MaxCapacity") });

    public ResourceCollectionMarker? SpawnResourceMarker(PlayerBuilding building) =>
        building.GetUnit() is { } unit ? SpawnResourceMarker(building, unit.Transform) : null;

    /// <summary>Creates a collection marker; a null building means Credits.</summary>
    public ResourceCollectionMarker? SpawnResourceMarker(PlayerBuilding? building, Transform trans)
    {
        if (ResourceCollectionMarkerSource == null)
            return null;
        ResourceCollectionMarker marker = World.Copy(ResourceCollectionMarkerSource, ResourceCollectionMarkerParent);
        marker.AttachToBuilding(building, trans);
        if (building?.GetData().m_Name.Contains("OilProd", StringComparison.Ordinal) == true)
            ShowToLearners((RectTransform)marker.Transform);
        return marker;
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        Component?[] sources =
        [
            ResourceCollectionMarkerSource, IconExplosionSource, IconExplosionOutlineSource, LootSource, GainSource, TaskSource,
            FloatingTextSource, ScaleAnimationHandler, BurstSource,
        ];
        foreach (Component? source in sources)
            source?.Object.Active = false;
    }

    protected override void WhenDestroyed()
    {
        if (s_Singleton == this)
            s_Singleton = null;
    }

    private static void ShowToLearners(RectTransform marker)
    {
        if (!TutorialChunkPlayer.IsBaseTutorialComplete())
            TutorialManager.Get()?.TryRegisterTarget(TutorialButton.CollectOilButton, marker);
    }
}
