namespace Ironvale.Game.Core;

/// <summary>The one instance of a plain object, made on first use.</summary>
public abstract class Singleton<T>
    where T : class, new()
{
    private static T? s_Instance;

    public static bool Exists => s_Instance != null;

    public static T Instance => s_Instance ??= new T();
}
