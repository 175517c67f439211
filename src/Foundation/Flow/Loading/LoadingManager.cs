namespace Ironvale.Game;

/// <summary>
/// Tracks what is still loading in a new mode's scenes and signals all behaviours to start afterwards. Each mode gets a new instance.
/// </summary>
public sealed class LoadingManager : Behaviour
{
    private static LoadingManager? s_Singleton;

    private readonly Dictionary<int, string> m_LoadingBehaviours = [];
    private readonly Dictionary<int, double> m_StartTimes = [];
    private bool m_RequestPostLoadStart;

    public bool IsPostLoad { get; private set; }

    public bool IsDoneLoading => m_LoadingBehaviours.Count == 0;

    /// <summary>The post-load start is given after all other late work.</summary>
    public override int Order => 1000;

    /// <summary>True if no other behaviour is still loading.</summary>
    public bool IsLast(BaseLoadingBehaviour behaviour) => m_LoadingBehaviours.Keys.All(id => id == behaviour.Id);

    /// <summary>What the loading screen is waiting for.</summary>
    public IEnumerable<string> Loading => m_LoadingBehaviours.Values;

    public static LoadingManager Get() => s_Singleton.Exists() ? s_Singleton : World.Create("LoadingManager").Add<LoadingManager>();

    public void Register(BaseLoadingBehaviour behaviour)
    {
        string type = behaviour.GetType().Name;
        if (IsPostLoad)
        {
            Log.Warning($"LoadingManager.Register() {type} is registering after PostLoadStart {Time.RealNow:F2}");
            return;
        }

        if (BraskDebugOptions.LoadingTimeTracking.IsSet())
            m_StartTimes[behaviour.Id] = Time.RealNow;
        if (m_LoadingBehaviours.TryAdd(behaviour.Id, type))
            Log.Info($"LoadingManager.Register() Adding {type}, count: {m_LoadingBehaviours.Count} {Time.RealNow:F2}");
    }

    public void Unregister(BaseLoadingBehaviour behaviour)
    {
        if (m_LoadingBehaviours.Remove(behaviour.Id, out string? type))
            Log.Info($"LoadingManager.Unregister() Removing: {type}, count: {m_LoadingBehaviours.Count} {Time.RealNow:F2}");
        if (!m_StartTimes.Remove(behaviour.Id, out double start))
            return;
        Log.Info($"[LoadingManager] load complete: {type}, Load time: {Time.RealNow - start:F2}");
        if (IsDoneLoading)
            Log.Info("All LoadingBehaviours complete!");
    }

    /// <summary>The start is signalled at the end of this frame.</summary>
    public void RequestPostLoadStart() => m_RequestPostLoadStart = true;

    /// <summary>Call before a new load.</summary>
    public void Reset()
    {
        IsPostLoad = false;
        m_RequestPostLoadStart = false;
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void AfterFrame()
    {
        if (IsPostLoad || !m_RequestPostLoadStart)
            return;
        Log.Info($"LoadingManager post-load start {Time.RealNow:F2}");
        IsPostLoad = true;
    }
}
