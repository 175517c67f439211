namespace Ironvale.Engine;

/// <summary>
/// A scene load in progress. It completes in the frame of its objects' first update, so they are already running when a waiting routine
/// resumes.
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

    /// <summary>Adds the scene to the loaded ones instead of replacing them.</summary>
    public bool IsAdditive { get; }

    /// <summary>From 0 to 1.</summary>
    public float Progress => Done ? 1
        : Scene != null ? .9f
        : 0;

    public bool Done { get; internal set; }

    /// <summary>Null until its objects are created, or if there is no such scene.</summary>
    public Scene? Scene { get; internal set; }

    internal BundledAsset? Asset { get; }

    /// <summary>Set on an additive load that was cancelled because the loaded scenes are being replaced.</summary>
    internal bool IsDropped { get; set; }
}
