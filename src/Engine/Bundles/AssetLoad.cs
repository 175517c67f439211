namespace Ironvale.Engine;

/// <summary>Something that is being loaded. It ends in a later frame, also when there is nothing to load.</summary>
public sealed class AssetLoad<T> : IPending where T : EngineObject
{
    public bool Done { get; private set; }

    /// <summary>None until it is done, and when loading has failed.</summary>
    public T? Asset { get; private set; }

    internal void Finish(T? asset)
    {
        Asset = asset;
        Done = true;
    }
}
