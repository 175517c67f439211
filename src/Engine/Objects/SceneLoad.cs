namespace Ironvale.Engine;

/// <summary>
/// A scene on its way. It is done in the frame in which its objects have had their first update, so whoever waits for it
/// finds them at work.
/// </summary>
public sealed class SceneLoad : IPending
{
    internal SceneLoad(string name, bool additive, BundledAsset? asset)
    {
        Name = name;
        IsAdditive = additive;
        Asset = asset;
    }

    public string Name { get; }

    /// <summary>Joins the other scenes instead of replacing them.</summary>
    public bool IsAdditive { get; }

    /// <summary>From 0 to 1.</summary>
    public float Progress => Done ? 1 : Scene != null ? .9f : 0;

    public bool Done { get; internal set; }

    /// <summary>None until its objects stand, and when there is no such scene.</summary>
    public Scene? Scene { get; internal set; }

    internal BundledAsset? Asset { get; }

    /// <summary>It was to join scenes that are about to go.</summary>
    internal bool IsDropped { get; set; }
}
