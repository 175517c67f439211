namespace Ironvale.Engine;

/// <summary>A service that accepts batches of binary records for named streams.</summary>
public interface IDataStream
{
    /// <summary>Obtains anonymous credentials for an identity pool in a service region.</summary>
    void Credentials(string identityPool, string region);

    /// <summary>Uploads one batch. The callback runs in a later frame and receives the error, or null.</summary>
    void Send(string stream, IReadOnlyList<byte[]> records, Action<string?> done);
}
