/*
 * Gives uploads and downloads a WebTransfer and a coroutine of their own, so they don't wait for
 * the current request. Both paths send, pass through WaitForFile, which ends the transfer on
 * completion or timeout, and then report through callbacks.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Files, which are sent and fetched beside the queue and never retried.</summary>
public sealed partial class GameClientRPC
{
    /// <summary>In seconds; files take longer than requests.</summary>
    private const float FILE_TIMEOUT = 60;

    /// <summary>Sends form parts immediately, bypassing the queue; a failure only invokes the request's error callback.</summary>
    public void RequestIndependently<T>(RPCRequestForMultiPartFormSection<T>? request)
        where T : BaseServerResponse
    {
        // A null request is ignored without any callback.
        if (request != null)
            Run(SendIndependentlyInternal(request));
    }

    public void TryDownLoadFile(string? url, string fileName, Action<byte[], string>? onComplete, Action<string>? onFailure) =>
        Run(DownloadFile(url, fileName, onComplete, onFailure));

    private IEnumerator SendIndependentlyInternal<T>(RPCRequestForMultiPartFormSection<T> request)
        where T : BaseServerResponse
    {
        WebTransfer transfer = WithSession(WebTransfer.PostParts(m_GameServerURL + request.RequestPath, request.RequestData)).Send();
        request.StartTime = Epoch.CurrentMilliseconds();
        yield return WaitForFile(transfer);
        if (request.LogsEnabled)
            Log.Info($"[GameClientRPC] SendIndependentlyInternal {request.RequestPath}");
        // Also reached after a timeout, so Complete has to tell failure from success by the
        // transfer itself.
        request.Complete(transfer, EncryptionKey);
    }

    private IEnumerator DownloadFile(string? url, string fileName, Action<byte[], string>? onComplete, Action<string>? onFailure)
    {
        // Checked before an address is built from it; the caller still gets its failure callback.
        if (Str.IsEmpty(url))
        {
            Log.Error("Failed to download file : URL is null or empty");
            onFailure?.Invoke(fileName);
            yield break;
        }

        Log.Info($"Try to download a file / URL : {url}");
        // The URL is located relative to the game server. Unlike uploads, downloads don't go
        // through WithSession.
        WebTransfer transfer = WebTransfer.Get(ServerAddress.Locate(new Uri(m_GameServerURL), url!)).Send();
        yield return WaitForFile(transfer);
        if (transfer.NetworkError || transfer.HttpError)
        {
            Log.Error($"Failed to download file / URL : {url} / Error : {transfer.ErrorText}");
            // Failure passes the file name, not the error text, which only the log shows.
            onFailure?.Invoke(fileName);
        }
        else
        {
            onComplete?.Invoke(transfer.Bytes, fileName);
        }
    }

    private static IEnumerator WaitForFile(WebTransfer transfer)
    {
        var timer = new SafeStopwatch();
        yield return Wait.Until(() => transfer.Done || timer.GetUpdatedElapsedTime() >= FILE_TIMEOUT);
        // Runs after completed transfers too; callers read the status and bytes afterwards, so
        // aborting must leave a finished result intact.
        transfer.Abort();
    }
}
