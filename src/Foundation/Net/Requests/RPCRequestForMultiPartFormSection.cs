namespace Ironvale.Game;

/// <summary>A request that sends multipart form sections instead of JSON.</summary>
public sealed class RPCRequestForMultiPartFormSection<T>(
    string path, IReadOnlyList<FormPart> requestData, Func<T, bool>? action, Action<GameClientRPC.ErrorType>? onError = null)
    : RPCRequestResponse<T>(path, null, action, onError)
    where T : BaseServerResponse
{
    public IReadOnlyList<FormPart> RequestData => requestData;
}
