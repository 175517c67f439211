/*
 * Gives each manager type one shared instance, looked up on first access and cached. The static
 * fields exist separately for each T, so managers do not affect one another's state. Destruction
 * sets a flag that makes Instance return null, until the reset callback Forget clears both the
 * flag and the cached reference.
 */
namespace Ironvale.Game;

/// <summary>Base class for global managers. Once destroyed, a manager is never recreated.</summary>
public abstract class Singleton<T> : Behaviour
    where T : Singleton<T>, new()
{
    private static readonly Lock s_Lock = new();
    private static T? s_Instance;
    private static bool s_ApplicationIsQuitting;

    static Singleton() => Host.OnReset(Forget);

    /// <summary>Finds the instance in the loaded scenes or creates a persistent one; null after it was destroyed.</summary>
    public static T? Instance
    {
        get
        {
            // Checked before any search, so that code running during shutdown does not create a
            // new object.
            if (s_ApplicationIsQuitting)
            {
                Log.Warning($"[Singleton] Instance '{typeof(T).FullName}' already destroyed on application quit. Won't create again - returning null.");
                return null;
            }

            // The cached reference is tested with Exists, not only for null, and is looked up
            // again if that fails. The lock keeps two callers from both creating an instance.
            lock (s_Lock)
                return s_Instance.Exists() ? s_Instance : s_Instance = FindOrCreate();
        }
    }

    /// <summary>
    /// An override must call this one, or the destruction goes unrecorded.
    /// </summary>
    protected override void WhenDestroyed()
    {
        s_Instance = null;
        s_ApplicationIsQuitting = true;
    }

    private static T FindOrCreate()
    {
        List<T> found = World.All<T>();
        switch (found.Count)
        {
            case 0:
                SceneObject home = World.Create("(singleton) " + typeof(T).Name);
                home.KeepAcrossScenes();
                return home.Add<T>();
            case 1:
                Log.Info("[Singleton] Using instance already created: " + found[0].Name);
                return found[0];
            default:
                Log.Error("[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopenning the scene might fix it.");
                return found[0];
        }
    }

    private static void Forget()
    {
        s_Instance = null;
        s_ApplicationIsQuitting = false;
    }
}
