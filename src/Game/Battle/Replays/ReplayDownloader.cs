using System.Globalization;

namespace Ironvale.Game;

/// <summary>Keeps replay files on the device, in one folder for each version, and uploads the battle just fought.</summary>
public sealed partial class ReplayDownloader : Singleton<ReplayDownloader>
{
    public const string COMPRESSED_FILE_NAME = "compressedreplay.gz";
    public const string DEPRESSED_FILE_NAME = "depressedreplay.json";

    /// <summary>An upload is waiting for its response.</summary>
    private bool m_IsRequest;

    /// <summary>Replays name behaviours by their place in a unit's list, which any build may change, so only the same build can play them.</summary>
    public static string Version => $"{App.Version}.{SettingsData.Instance!.GetTeamCityBuildNum()}";

    public static string DOWNLOAD_DIR_PATH => Files.Resolve("Replay");

    public static string SAVE_FILE_PATH => Path.Combine(DOWNLOAD_DIR_PATH, Version);

    /// <summary>The battle just fought, until its upload has succeeded.</summary>
    public static string COMPRESSED_FILE_FULLPATH => Path.Combine(SAVE_FILE_PATH, COMPRESSED_FILE_NAME);

    /// <summary>The work file that every load overwrites.</summary>
    public static string DEPRESSED_FILE_FULLPATH => Path.Combine(SAVE_FILE_PATH, DEPRESSED_FILE_NAME);

    public static bool SaveReplay(ReplayData? replay, string fullPath)
    {
        if (replay == null)
            return Fail("SaveReplay is failed because ReplayData is null.");
        if (!replay.Save(fullPath))
            return Fail("SaveReplay is failed because CompressUsingGZip is failed.");
        Log.Info("SaveReplay is success / FilePath:" + fullPath);
        return true;
    }

    /// <summary>Plays the battle just fought, while its file is still on disk.</summary>
    public static bool LoadReplay()
    {
        if (!BraskUtil.DepresseUsingGZip(new FileInfo(COMPRESSED_FILE_FULLPATH), DEPRESSED_FILE_FULLPATH))
            return Fail("LoadReplay is failed because DepresseUsingGZip is failed.");
        Log.Info("LoadReplay is success / FilePath:" + DEPRESSED_FILE_FULLPATH);
        ReplayData? replay = ServerInterface.SafeDeserialize<ReplayData>(Files.ReadText(DEPRESSED_FILE_FULLPATH));
        if (replay == null)
            Log.Error("LoadReplay is failed because ReplayData is null.");
        return ReplayManager.Watch(replay);
    }

    /// <summary>Saves and uploads the battle just fought, unless an earlier upload is still running.</summary>
    public void TrySaveReplay(int replayID, ReplayData? replay)
    {
        if (m_IsRequest)
        {
            Log.Warning("Requesting is already processing");
        }
        else if (replay == null)
        {
            Log.Error("TrySaveReplay is failed because replayData is null.");
        }
        else if (!SaveReplay(replay, COMPRESSED_FILE_FULLPATH))
        {
            Log.Error("TrySaveReplay is failed because SaveReplay is failed");
        }
        else if (Files.Read(COMPRESSED_FILE_FULLPATH) is not { Length: > 0 } data)
        {
            Log.Error("TrySaveReplay is failed because data is null.");
        }
        else
        {
            m_IsRequest = true;
            ServerInterface.TryUploadReplay(replayID.ToString(CultureInfo.InvariantCulture), COMPRESSED_FILE_NAME, data);
        }
    }

    /// <param name="response">Null when the upload failed or timed out; the file then stays.</param>
    public void OnTrySaveReplay(SaveReplayResponse? response)
    {
        m_IsRequest = false;
        if (response == null)
            Log.Error("OnTrySaveReplay is error : response is null");
        else
            Files.Delete(COMPRESSED_FILE_FULLPATH);
    }

    protected override void WhenCreated()
    {
        try
        {
            Directory.CreateDirectory(SAVE_FILE_PATH);
            foreach (string folder in Directory.GetDirectories(DOWNLOAD_DIR_PATH).Where(static path => Path.GetFileName(path) != Version))
                Directory.Delete(folder, recursive: true);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"ReplayDownloader could not prepare its folder: {problem.Message}");
        }

        foreach ((_, ReplayInfo info) in ListDownloads())
            m_DownloadReplayList[GetReplayKey(info.m_ReplayID, info.m_AttackerUserID)] = info;
    }

    private static bool Fail(string error)
    {
        Log.Error(error);
        return false;
    }
}
