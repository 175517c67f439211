/*
 * Finds or creates the one T on demand. The static cache is separate for each T and is cleared by
 * destruction, quitting and the host's reset. After quitting, Instance gives null, so late callers
 * must expect that and can't create a new object.
 */
namespace Ironvale.Game.Core;

/// <summary>A lightweight singleton without locking or logging; recreated after its scene is unloaded.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public abstract class SceneSingleton<T> : Behaviour
    where T : SceneSingleton<T>, new()
{
    private static T? s_Instance;
    private static bool s_ApplicationIsQuitting;

    static SceneSingleton() => Host.OnReset(static () =>
    {
        s_Instance = null;
        s_ApplicationIsQuitting = false;
    });

    public static bool Exists => s_Instance.Exists();

    public static T? Instance
    {
        get
        {
            if (s_ApplicationIsQuitting)
                return null;
            // Tries the cached object, then one already in the world, and creates one only if both
            // fail.
            return s_Instance.Exists() ? s_Instance : s_Instance = World.First<T>() ?? Create();
        }
    }

    protected override void WhenDestroyed() => s_Instance = null;

    protected override void WhenQuitting()
    {
        s_ApplicationIsQuitting = true;
        s_Instance = null;
    }

    private static T Create()
    {
        SceneObject home = World.Create(typeof(T).Name);
        home.KeepAcrossScenes();
        return home.Add<T>();
    }
}
