/*
 * Carries each event from sendEvent through add into m_WaitingOnGeo, then through
 * addRecordToRequest into a queue file, and from there to the data stream. The Upload loop,
 * started by init, drives the last two steps every few seconds. While m_IsSending is true the main
 * file holds the batch under way and new records go to the backup, which OnSent then promotes to
 * main. The region lookup runs beside this, and m_IsGeoDone tells when records need no longer wait
 * for it.
 */
using System.Collections;
using System.Globalization;
using System.Text;

namespace Ironvale.Game;

/// <summary>Turns events into flat JSON records, queues them on the disk and uploads them in batches. A failed batch is not sent again.</summary>
public sealed class AnalyticsUploader : Singleton<AnalyticsUploader>
{
    public const string MAIN_FILE = "game_analytics.data", BACKUP_FILE = "game_analytics_2.data";

    private const string CLIENT_ID_PREF = "aws_client_id", GEO_PREF = "gameanalytics_geo";
    private const float SEND_DELAY = 3;
    /// <summary>
    /// Without a region, ticks 0, 1 and 2 are skipped and the fourth goes ahead, about 12 seconds
    /// after init (4 × 3). Records queued then carry the default Geolocation.
    /// </summary>
    private const int TICKS_WAITED_FOR_GEO = 3;

    private readonly QueueFile m_Main = new(MAIN_FILE);

    /// <summary>Takes new records while the main file's are being uploaded.</summary>
    private readonly QueueFile m_Backup = new(BACKUP_FILE);
    /// <summary>
    /// Held in memory only, because the region is written into a record when it is queued.
    /// </summary>
    private readonly List<AnalyticsPayload> m_WaitingOnGeo = [];

    /// <summary>
    /// Null until init; until then sendData does nothing.
    /// </summary>
    private IDataStream? m_Client;
    private string m_StreamName = "";
    private string? m_ClientID;
    private string? m_SessionID;
    private string m_SessionStart = "";
    private string m_AppID = "id.not.set", m_AppVersion = "ver.not.set", m_AppTitle = "title.not.set", m_VersionCode = "version.code.not.set";
    private Geolocation m_Geo = new();
    private bool m_IsGeoDone;
    private bool m_IsSending;

    private static string Timestamp => Clock.Utc.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>
    /// Call this once: each call starts another endless Upload loop.
    /// </summary>
    public void init(string identityPool, string region, string streamName, string versionCode)
    {
        Log.Info("[Game Analytics] init");
        m_AppID = App.Id;
        m_AppVersion = App.Version;
        m_AppTitle = App.ProductName;
        m_VersionCode = versionCode;
        m_StreamName = streamName;
        m_Client = Host.Services.DataStream;
        m_Client.Credentials(identityPool, region);
        Run(Upload());
    }

    public void sendEvent(string name, AnalyticsPayload payload, AnalyticsPayload commonMetrics, AnalyticsPayload commonAttributes)
    {
        // Whole records are several kilobytes each and would crowd everything else out of the log.
        Core.DebugUtil.Log(new Color(0, 0, 1), "[Game Analytics] sending event '", name, "' with data: ", Json.Write(payload));
        // The session starts with the first event, not with the program, and lasts as long as this
        // object.
        if (m_SessionID == null)
        {
            m_SessionID = Guid.NewGuid().ToString();
            m_SessionStart = Timestamp;
        }
        // Both ids are written into the caller's own payload, after it has been logged.
        payload["client_id"] = m_ClientID ??= PlayerPreferences.GetOrCreateGuid(CLIENT_ID_PREF);
        payload["session_id"] = m_SessionID;

        var record = new AnalyticsPayload
        {
            ["event_type"] = name,
            ["event_timestamp"] = Timestamp,
            ["session_start_timestamp"] = m_SessionStart,
            ["application_app_id"] = m_AppID,
            ["application_title"] = m_AppTitle,
            ["application_version_name"] = m_AppVersion,
        };
        add(record.With(commonAttributes).With(payload).With(commonMetrics));
    }

    public void add(AnalyticsPayload record)
    {
        // Even when the region is known, the record passes through the list, so records that were
        // already waiting are queued before it.
        m_WaitingOnGeo.Add(record);
        if (m_IsGeoDone)
            QueueWaitingRecords();
    }

    public void addRecordToRequest(AnalyticsPayload record)
    {
        record["application_version_code"] = m_VersionCode;
        m_Geo.WriteTo(record);
        // During an upload this picks the backup. A line added to the main file then would be lost
        // when OnSent replaces its contents.
        GetFile(m_IsSending).Append(Json.Write(record));
    }

    public IReadOnlyList<string> getQueueFromDisk(bool useBackup) => GetFile(useBackup).Lines;

    public void saveQueueToDisk(IEnumerable<string> lines, bool useBackup) => GetFile(useBackup).Replace(lines);

    /// <summary>
    /// The order matters: the backup must be copied before it is emptied. If a and b were sent
    /// while c arrived, main goes from a, b to c and the backup ends up empty.
    /// </summary>
    public void promoteBackup()
    {
        saveQueueToDisk(getQueueFromDisk(useBackup: true), useBackup: false);
        saveQueueToDisk([], useBackup: true);
    }

    public void sendData()
    {
        if (m_IsSending || m_Client == null || getQueueFromDisk(useBackup: false) is not { Count: > 0 } lines)
            return;
        // Set before Send, so that a completion arriving during the call isn't overwritten and the
        // flag can't stay stuck at true.
        m_IsSending = true;
        Log.Info($"[Game Analytics] uploading {lines.Count} records");
        m_Client.Send(m_StreamName, [.. lines.Select(static line => Encoding.UTF8.GetBytes(line + "\n"))], OnSent);
    }

    public void processGeoJSON(string text)
    {
        Log.Info("processGeoJSON: " + text);
        // Only a successful response replaces the region and the saved text; after any other, the
        // values already held stay in use.
        if (ServerInterface.SafeDeserialize<Geolocation>(text) is { status: "success" } geo)
        {
            m_Geo = geo;
            Prefs.SetText(GEO_PREF, text);
        }

        // Set for a rejected response too, or records would go on waiting for a region that isn't
        // coming.
        m_IsGeoDone = true;
    }

    public bool IsGeoDone() => m_IsGeoDone;

    /// <summary>Empty until the lookup has finished, and null if it has failed; likewise the country.</summary>
    public string? GetRegion() => m_IsGeoDone ? m_Geo.region : "";

    public string? GetCountry() => m_IsGeoDone ? m_Geo.country : "";

    protected override void WhenCreated()
    {
        // The response saved by an earlier run ends the wait at once; the lookup below then
        // refreshes it.
        if (Prefs.Has(GEO_PREF))
            processGeoJSON(Prefs.GetText(GEO_PREF));
        Run(LookUpGeo());
    }

    protected override void EachFrame()
    {
        // Called each frame, but this only starts a background write, and only if something has
        // changed and the last write is over.
        m_Main.Save();
        m_Backup.Save();
    }

    protected override void WhenAway(bool away)
    {
        // Runs on leaving and on returning. The flush blocks, so the queued lines are on the disk
        // before the program can be suspended.
        sendData();
        Flush();
    }

    /// <summary>Nothing is uploaded now: the completion could not arrive any more, so the next run would send the same records again.</summary>
    protected override void WhenDisabled()
    {
        // Waiting records exist only in memory, so they are queued with whatever region is known
        // before the files are flushed.
        QueueWaitingRecords();
        Flush();
    }

    private QueueFile GetFile(bool useBackup) => useBackup ? m_Backup : m_Main;

    private void Flush()
    {
        m_Main.Flush();
        m_Backup.Flush();
    }

    private IEnumerator LookUpGeo()
    {
        WebTransfer lookup = WebTransfer.Get(Host.Services.Server.Address + "/region").SendInBackground();
        yield return Wait.Until(() => lookup.Done);
        if (lookup.NetworkError || lookup.HttpError)
            Log.Info("error getting country code: " + lookup.ErrorText);
        else
            processGeoJSON(lookup.Text);
        // Needed for the error branch, which doesn't go through processGeoJSON.
        m_IsGeoDone = true;
    }

    private IEnumerator Upload()
    {
        for (int tick = 0; ; tick++)
        {
            yield return Wait.RealSeconds(SEND_DELAY);
            if (!m_IsGeoDone && tick < TICKS_WAITED_FOR_GEO)
                continue;
            QueueWaitingRecords();
            sendData();
        }
    }

    private void QueueWaitingRecords()
    {
        m_WaitingOnGeo.ForEach(addRecordToRequest);
        m_WaitingOnGeo.Clear();
    }

    private void OnSent(string? error)
    {
        // This and promoteBackup must both happen before another record is added: with the flag
        // cleared, records go to the main file, which promoteBackup overwrites.
        m_IsSending = false;
        if (error != null)
            Log.Error($"[Game Analytics] aws {error}\n");
        else
            Log.Info("[Game Analytics] aws success");
        promoteBackup();
    }
}
