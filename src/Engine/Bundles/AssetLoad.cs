namespace Ironvale.Engine;

/// <summary>An asynchronous load. It always completes in a later frame, even if there is nothing to load.</summary>
public sealed class AssetLoad<T> : IPending where T : EngineObject
{
    public bool Done { get; private set; }

    /// <summary>Null until the load is done, or if it failed.</summary>
    public T? Asset { get; private set; }

    internal void Finish(T? asset)
    {
        Asset = asset;
        Done = true;
    }
}
