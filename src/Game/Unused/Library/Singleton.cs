namespace Ironvale.Game.Core;

/// <summary>The single instance of a plain class, created on first use.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public abstract class Singleton<T>
    where T : class, new()
{
    private static T? s_Instance;

    public static bool Exists => s_Instance != null;

    public static T Instance => s_Instance ??= new T();
}
