using System.Globalization;

namespace Ironvale.Game;

/// <summary>Replays from the server. Each is kept while the activity log lists its battle.</summary>
public sealed partial class ReplayDownloader
{
    private readonly Dictionary<string, ReplayInfo> m_DownloadReplayList = [];

    public static string GetReplayKey(int replayID, string attackerID) => string.Create(CultureInfo.InvariantCulture, $"{attackerID}_{replayID}");

    public static string GetReplayFullPath(string key) => Path.Combine(SAVE_FILE_PATH, key + ".gz");

    /// <summary>An id that is not a number reads as 0.</summary>
    public static bool ParseFileName(string? fileName, out int replayID, out string attackerID)
    {
        replayID = 0;
        attackerID = "";
        if (fileName?.Split('_') is not [var attacker, var rest, ..] || rest.Split('.') is not [var number, _, ..])
            return false;
        attackerID = attacker;
        _ = int.TryParse(number, CultureInfo.InvariantCulture, out replayID);
        return true;
    }

    /// <returns>Null when the file is missing or damaged; <see cref="ReplayManager.Watch"/> explains that to the player.</returns>
    public static ReplayData? GetReplayDataFromFile(int replayID, string attackerID) =>
        CheckUserID(attackerID) ? ReplayData.Load(GetReplayFullPath(GetReplayKey(replayID, attackerID)), DEPRESSED_FILE_FULLPATH) : null;

    /// <summary>
    /// Deletes all downloaded files except those with one of the keys. Replays that didn't come can be requested again: their upload may not
    /// have been over, or the connection was lost.
    /// </summary>
    public static void ClearExceptfor(IEnumerable<string> keys)
    {
        foreach ((string key, ReplayInfo info) in Instance?.m_DownloadReplayList ?? [])
        {
            if (info is { m_Done: false, m_Request: false })
                Instance!.m_DownloadReplayList.Remove(key);
        }

        HashSet<string> listed = [.. keys];
        foreach ((string path, ReplayInfo info) in ListDownloads())
        {
            string key = GetReplayKey(info.m_ReplayID, info.m_AttackerUserID);
            if (listed.Contains(key))
                continue;
            Files.Delete(path);

            // The other faction's log may still list it, and must then download it again.
            Instance?.m_DownloadReplayList.Remove(key);
        }
    }

    public bool IsExistReplayInfo(string key) => m_DownloadReplayList.ContainsKey(key);

    public bool IsExistReplayInfo(int replayID, string attackerID) => IsExistReplayInfo(GetReplayKey(replayID, attackerID));

    public ReplayInfo? GetReplayInfo(int replayID, string attackerID) => m_DownloadReplayList.GetValueOrDefault(GetReplayKey(replayID, attackerID));

    /// <summary>Starts a download. A replay of another app version never becomes done.</summary>
    /// <returns>Null when the replay is already known or the attacker's id is malformed.</returns>
    public ReplayInfo? TryGetReplayURL(int replayID, string attackerID)
    {
        if (!CheckUserID(attackerID))
            return null;
        string key = GetReplayKey(replayID, attackerID);
        var info = new ReplayInfo { m_ReplayID = replayID, m_AttackerUserID = attackerID };
        if (!m_DownloadReplayList.TryAdd(key, info))
        {
            Log.Error($"TryGetReplayURL is failed because ReplayInfo({key}) already exist");
            return null;
        }

        ServerInterface.TryGetReplayURL(replayID.ToString(CultureInfo.InvariantCulture), attackerID);
        return info;
    }

    public bool OnGetReplayURL(GetReplayURLResponse response)
    {
        string key = GetReplayKey(response.replay_id, response.attacker_userid ?? "");
        if (Find(key, nameof(OnGetReplayURL)) is not { } info)
            return false;
        if (response.replay_version != Version)
            return true;

        // Set first, because a malformed URL fails at once.
        info.m_Request = true;
        GameClientRPC.Instance?.TryDownLoadFile(response.url, key, OnDownloadComplete, OnDownloadFailed);
        return true;
    }

    public void OnDownloadComplete(byte[]? data, string key)
    {
        if (Find(key, nameof(OnDownloadComplete)) is not { } info)
            return;
        if (data == null)
            Log.Error("OnDownloadComplete is failed because data is null");
        else
            info.m_Request = info.m_Done = Files.Write(GetReplayFullPath(key), data);
    }

    public void OnDownloadFailed(string key) => Find(key, nameof(OnDownloadFailed))?.m_Request = false;

    /// <summary>User ids come from the server and become file names, so they must not contain parts of a path.</summary>
    private static bool CheckUserID(string id) =>
        (id.Length > 0 && id.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '-'))
        || Fail($"ReplayDownloader refuses the user id \"{id}\"");

    private static IEnumerable<(string Path, ReplayInfo Info)> ListDownloads()
    {
        foreach (string path in Files.List(SAVE_FILE_PATH, "*.gz"))
        {
            if (ParseFileName(Path.GetFileName(path), out int replayID, out string attackerID))
                yield return (path, new ReplayInfo { m_ReplayID = replayID, m_AttackerUserID = attackerID, m_Done = true });
        }
    }

    private ReplayInfo? Find(string key, string caller)
    {
        if (!m_DownloadReplayList.TryGetValue(key, out ReplayInfo? info))
            Log.Error($"{caller} is failed because ReplayInfo({key}) already does not exist");
        return info;
    }
}
