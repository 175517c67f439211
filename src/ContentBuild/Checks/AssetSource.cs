namespace Ironvale.ContentBuild.Checks;

/// <summary>An asset and where it comes from.</summary>
/// <param name="Name">Exactly as written.</param>
/// <param name="Bundle">Where it is packed.</param>
/// <param name="File">The file below the content folder, or the class that makes it.</param>
/// <param name="Load">Reads the asset as the game does; none when it can't be read.</param>
public sealed record AssetSource(string Name, string Bundle, string File, Func<Type, EngineObject?> Load)
{
    /// <summary>Null unless the asset is a scene.</summary>
    public IReadOnlyList<SceneObject>? SceneRoots { get; init; }

    public T? As<T>() where T : EngineObject => Load(typeof(T)) as T;
}
