namespace Ironvale.ContentBuild.Checks;

/// <summary>An asset and its origin.</summary>
/// <param name="Name">Exactly as written.</param>
/// <param name="Bundle">The bundle it is packed into.</param>
/// <param name="File">The file below the content folder, or the class that generates it.</param>
/// <param name="Load">Loads the asset as the game does; returns null on failure.</param>
public sealed record AssetSource(string Name, string Bundle, string File, Func<Type, EngineObject?> Load)
{
    /// <summary>Null unless the asset is a scene.</summary>
    public IReadOnlyList<SceneObject>? SceneRoots { get; init; }

    public T? As<T>() where T : EngineObject => Load(typeof(T)) as T;
}
