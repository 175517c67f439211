namespace Ironvale.Game.Core;

/// <summary>Spawns and pools all visual effects. The pool belongs to its scene, so each scene starts with an empty one.</summary>
public sealed class FXManager : Behaviour
{
    /// <summary>Initial capacity per template; not a limit.</summary>
    private const int MAX_INSTANCES = 30;
    private const int MAX_UPDATES = 100;

    private static FXManager? s_Singleton;

    /// <summary>By template id.</summary>
    private readonly Dictionary<int, RefList<FXInstance>> m_Instances = [];
    private readonly Dictionary<int, string> m_DebugPrefabNames = [];
    private readonly RefList<FXInstance> m_UpdateInstances = new(MAX_UPDATES);

    /// <summary>Those at a joint of a figure.</summary>
    private readonly List<FXInstance> m_Attached = [];
    private readonly RefList<FXLifetime> m_Lifetimes = new(MAX_INSTANCES);
    private bool m_GameStateChanging;

    /// <summary>After the figures have been arranged, whose joints effects follow.</summary>
    public override int Order => 210;

    public static FXManager Get()
    {
        if (!s_Singleton.Exists())
            s_Singleton = World.Create(nameof(FXManager)).Add<FXManager>();
        return s_Singleton;
    }

    public static bool Exists() => s_Singleton.Exists();

    /// <summary>True while effects may be destroyed without notice.</summary>
    public static bool IsGameStateChanging() => !s_Singleton.Exists() || s_Singleton.m_GameStateChanging;

    /// <summary>Call before the scenes of a mode are unloaded.</summary>
    public static void GameStateChanging()
    {
        if (!s_Singleton.Exists())
            return;
        s_Singleton.m_Instances.Clear();
        s_Singleton.m_DebugPrefabNames.Clear();
        s_Singleton.m_Lifetimes.Clear();
        s_Singleton.m_Attached.Clear();
        s_Singleton.m_GameStateChanging = true;
    }

    /// <summary>Spawns an effect at a world position.</summary>
    /// <param name="prefab">If null, the result is null.</param>
    /// <param name="parent">The transform that the effect follows.</param>
    /// <param name="autoLifetime">True if it ends by itself; false if it plays until stopped.</param>
    /// <param name="owner">The object that the effect is for.</param>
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

    /// <summary>Spawns an effect relative to its parent, or in world space if there is none.</summary>
    public static FXInstance? Spawn(
        Template? prefab, Transform? parent, Vector3 offset, Quaternion orientation, bool autoLifetime, EngineObject? owner = null) =>
        parent == null
            ? Spawn(prefab, offset, orientation, null, autoLifetime, owner)
            : Spawn(prefab, Vector3.Transform(offset, parent.Rotation) + parent.Position, parent.Rotation * orientation, parent, autoLifetime, owner);

    /// <summary>Spawns an effect at a locator, which it follows if <paramref name="child"/> is true.</summary>
    public static FXInstance? Spawn(Template? prefab, Transform locator, bool child, bool autoLifetime, EngineObject? owner = null)
    {
        Vector3 position = locator.Position + FigureLook.GetShift(locator);
        FXInstance? instance = Spawn(prefab, position, FigureLook.GetTurn(locator) * locator.Rotation, child ? locator : null, autoLifetime, owner);
        if (child)
            Follow(instance, locator);
        return instance;
    }

    /// <summary>Keeps an effect at the joint of a figure, whose look moves even while it stands still. It doesn't turn with that.</summary>
    public static void Follow(FXInstance? instance, Transform joint)
    {
        if (instance == null || joint.Object.GetAbove<FigureLook>() == null)
            return;
        instance.AssignJoint(joint);
        Get().m_Attached.Add(instance);
    }

    /// <summary>Stops an effect after some seconds of game time.</summary>
    public static void SetDuration(FXInstance instance, float seconds, bool killOnEnd) =>
        Get().m_Lifetimes.Add(new FXLifetime(instance, Time.Now + seconds, killOnEnd));

    /// <summary>Ends the effects below an object that is being destroyed and takes them back, so that they need not be rebuilt.</summary>
    public static void Reclaim(Transform parent)
    {
        if (IsGameStateChanging() || Scenes.IsUnloading)
            return;
        foreach (RefList<FXInstance> known in s_Singleton!.m_Instances.Values)
        {
            foreach (FXInstance? instance in known)
            {
                if (!instance!.IsValid() || !instance.GetTransform().IsBelow(parent))
                    continue;
                instance.Stop(kill: true);
                instance.GetTransform().SetParent(s_Singleton.Transform);
            }
        }
    }

    /// <summary>The ids of the pooled templates, for inspection.</summary>
    public IReadOnlyCollection<int> GetIDs() => m_DebugPrefabNames.Keys;

    public void GetDebugItems(int key, out string? name, out RefList<FXInstance>? instances)
    {
        name = m_DebugPrefabNames.GetValueOrDefault(key);
        instances = m_Instances.GetValueOrDefault(key);
    }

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
        m_Attached.RemoveAll(static instance => !instance.FollowJoint());
        int count = m_UpdateInstances.Count;
        for (int i = 0; i < count; i++)
        {
            if (m_UpdateInstances[i] is { } instance && instance.IsActive())
                instance.Update();
        }
    }

    /// <summary>Returns the first free instance, or creates one.</summary>
    private FXInstance Take(Template prefab, Vector3 position, Quaternion rotation, bool autoLifetime, EngineObject? owner)
    {
        if (!m_Instances.TryGetValue(prefab.Id, out RefList<FXInstance>? known))
        {
            m_Instances[prefab.Id] = known = new RefList<FXInstance>(MAX_INSTANCES);
            m_DebugPrefabNames[prefab.Id] = prefab.Name;
        }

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

    /// <summary>A timer from the previous use must not stop the next one.</summary>
    private void DropLifetimes(FXInstance instance)
    {
        for (int i = 0; i < m_Lifetimes.Count; i++)
        {
            if (m_Lifetimes[i]?.Instance == instance)
                m_Lifetimes.RemoveAt(i);
        }
    }
}
