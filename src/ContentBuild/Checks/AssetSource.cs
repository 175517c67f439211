namespace Ironvale.ContentBuild.Checks;

/// <summary>An asset and where it comes from.</summary>
/// <param name="Name">Exactly as written.</param>
/// <param name="Bundle">Where it is packed.</param>
/// <param name="File">The file below the content folder, or the class that makes it.</param>
public sealed record AssetSource(string Name, string Bundle, string File)
{
    /// <summary>The asset itself where it has values that checks may want: templates, animators, data assets.</summary>
    public EngineObject? Content { get; init; }
}
