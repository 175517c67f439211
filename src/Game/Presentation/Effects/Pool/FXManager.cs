namespace Ironvale.Game.Core;

/// <summary>
/// Makes all visual effects, and uses those again that have ended. It belongs to its scene: the next one begins with an
/// empty pool.
/// </summary>
public sealed class FXManager : Behaviour
{
    /// <summary>Room for each template at the start, no limit.</summary>
    private const int MAX_INSTANCES = 30;
    private const int MAX_UPDATES = 100;

    private static FXManager? s_Singleton;

    /// <summary>By the id of the template.</summary>
    private readonly Dictionary<int, RefList<FXInstance>> m_Instances = [];
    private readonly RefList<FXInstance> m_UpdateInstances = new(MAX_UPDATES);
    private readonly RefList<FXLifetime> m_Lifetimes = new(MAX_INSTANCES);
    private bool m_GameStateChanging;

    public override int Order => 200;

    public static FXManager Get() => s_Singleton.Exists() ? s_Singleton : s_Singleton = World.Create(nameof(FXManager)).Add<FXManager>();

    public static bool Exists() => s_Singleton.Exists();

    /// <summary>Effects may go without a word.</summary>
    public static bool IsGameStateChanging() => !s_Singleton.Exists() || s_Singleton.m_GameStateChanging;

    /// <summary>Before the scenes of a mode go.</summary>
    public static void GameStateChanging()
    {
        if (!s_Singleton.Exists())
            return;
        s_Singleton.m_Instances.Clear();
        s_Singleton.m_Lifetimes.Clear();
        s_Singleton.m_GameStateChanging = true;
    }

    /// <summary>Shows an effect at a place in the world.</summary>
    /// <param name="prefab">None gives none.</param>
    /// <param name="parent">It moves along with this.</param>
    /// <param name="autoLifetime">True: it ends by itself. False: it goes on until it is stopped.</param>
    /// <param name="owner">Whatever it is made for.</param>
    public static FXInstance? Spawn(Template? prefab, Vector3 position, Quaternion rotation, Transform? parent, bool autoLifetime, EngineObject? owner = null)
    {
        if (!prefab.Exists())
            return null;
        FXManager manager = Get();
        FXInstance instance = manager.Take(prefab, position, rotation, autoLifetime, owner);
        if (parent != null)
            instance.AssignParent(parent);
        else
            instance.GetTransform().SetParent(manager.Transform);
        return instance;
    }

    /// <summary>Relative to its parent; without one, in the world.</summary>
    public static FXInstance? Spawn(Template? prefab, Transform? parent, Vector3 offset, Quaternion orientation, bool autoLifetime, EngineObject? owner = null) =>
        parent == null
            ? Spawn(prefab, offset, orientation, null, autoLifetime, owner)
            : Spawn(prefab, Vector3.Transform(offset, parent.Rotation) + parent.Position, parent.Rotation * orientation, parent, autoLifetime, owner);

    /// <summary>Where a locator is; moves along with it when <paramref name="child"/> is true.</summary>
    public static FXInstance? Spawn(Template? prefab, Transform locator, bool child, bool autoLifetime, EngineObject? owner = null) =>
        Spawn(prefab, locator.Position, locator.Rotation, child ? locator : null, autoLifetime, owner);

    /// <summary>Stops an effect after some seconds of game time.</summary>
    public static void SetDuration(FXInstance instance, float seconds, bool killOnEnd) =>
        Get().m_Lifetimes.Add(new FXLifetime(instance, Time.Now + seconds, killOnEnd));

    protected override void EachFrame()
    {
        int count = m_Lifetimes.Count;
        for (int i = 0; i < count; i++)
        {
            if (m_Lifetimes[i]?.Update() == false)
                m_Lifetimes.RemoveAt(i);
        }
    }

    protected override void AfterFrame()
    {
        int count = m_UpdateInstances.Count;
        for (int i = 0; i < count; i++)
        {
            if (m_UpdateInstances[i] is { } instance && instance.IsActive())
                instance.Update();
        }
    }

    /// <summary>The first that is free, or another one.</summary>
    private FXInstance Take(Template prefab, Vector3 position, Quaternion rotation, bool autoLifetime, EngineObject? owner)
    {
        if (!m_Instances.TryGetValue(prefab.Id, out RefList<FXInstance>? known))
            m_Instances[prefab.Id] = known = new RefList<FXInstance>(MAX_INSTANCES);
        foreach (FXInstance? instance in known)
        {
            if (!instance!.IsValid())
            {
                Log.Warning($"FXManager.Instantiate() Re-initializing {prefab.Name} instance, ideally instances should never be invalidated");
                DropLifetimes(instance);
                instance.Initialize(prefab, position, rotation, autoLifetime, owner);
                return instance;
            }

            if (instance.IsActive())
                continue;
            DropLifetimes(instance);
            instance.GetTransform().Position = position;
            instance.GetTransform().Rotation = rotation;
            instance.Start(autoLifetime, owner);
            return instance;
        }

        var made = new FXInstance();
        made.Initialize(prefab, position, rotation, autoLifetime, owner);
        known.Add(made);
        if (made.RequiresUpdate())
            m_UpdateInstances.Add(made);
        return made;
    }

    /// <summary>What was to end the last use must not end the next one.</summary>
    private void DropLifetimes(FXInstance instance)
    {
        for (int i = 0; i < m_Lifetimes.Count; i++)
        {
            if (m_Lifetimes[i]?.Instance == instance)
                m_Lifetimes.RemoveAt(i);
        }
    }
}
