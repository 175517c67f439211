/*
 * Sends the two replay requests and passes their answers to ReplayDownloader. An upload puts the
 * file and its JSON description into one form; its reply, or null on failure, goes to
 * OnTrySaveReplay, which lets the next upload start. The download request brings only a URL, from
 * which OnGetReplayURL starts fetching the file.
 */
namespace Ironvale.Game;

/// <summary>Replay uploads, which bypass the request queue, and downloads by URL.</summary>
public sealed partial class ServerInterface
{
    public static void TryUploadReplay(string replayID, string fileName, byte[]? data)
    {
        if (Str.IsEmpty(replayID) || Str.IsEmpty(fileName) || data is not { Length: > 0 })
        {
            Log.Error("TrySaveReplay is failed");
            return;
        }

        GameClientRPC? client = GameClientRPC.Instance;
        string text = BuildJson(new UploadReplayRequest { replay_id = replayID, replay_version = ReplayDownloader.Version });
        if (client != null && EndpointManager.UsesEncryption)
            text = AesText.Encrypt(text, client.EncryptionKey);
        client?.RequestIndependently(new RPCRequestForMultiPartFormSection<SaveReplayResponse>(
            Routes.REPLAY_UPLOAD, [FormPart.File(fileName, data), FormPart.Text("json", text)], static reply =>
            {
                ReplayDownloader.Instance?.OnTrySaveReplay(reply);
                return true;
            }, static _ => ReplayDownloader.Instance?.OnTrySaveReplay(null)));
    }

    /// <summary>
    /// No failure handler is passed. An entry left without an answer keeps both its flags false,
    /// and ReplayDownloader.ClearExceptfor drops such entries so they can be requested again.
    /// </summary>
    public static void TryGetReplayURL(string replayID, string attackerUserID) => Send<GetReplayURLResponse>(
        Routes.REPLAY_DOWNLOAD, BuildJson(new GetReplayURLRequest { replay_id = replayID, attacker_userid = attackerUserID }), static reply =>
        {
            ReplayDownloader.Instance?.OnGetReplayURL(reply);
            return true;
        });
}
