/*
 * Loads one bundle by polling a BundleRequest. After StartDownload sends the first request, each
 * Update counts down a pause, hands a completed request to TakeResult or lets WatchForStall look
 * for missing bytes. A failed or refused result goes through TryLater, which prepares a new
 * request and leaves its sending to Update, whereas a stalled request is replaced and sent at
 * once. IsDone ends the cycle; after Abort it is set while Bundle is still null, so callers must
 * check both.
 */
namespace Ironvale.Game;

/// <summary>Fetches one bundle from the server or the cache, retrying indefinitely with increasing delays.</summary>
public sealed class AssetBundleDownload
{
    private const float DOWNLOAD_WEIGHT = 2;
    private const float CACHE_WEIGHT = 0.5f;
    private const int REPORT_FRAMES = 15, SLOW_FRAMES = 150, STALLED_FRAMES = 300;
    private const float MEGABYTE = 1 << 20;
    private const int TOO_MANY_FAILURES = 3;
    private const int NOT_FOUND = 404;
    private const float LONGEST_PAUSE = 10;

    private readonly string m_Hash;
    private BundleRequest m_Request;
    /// <summary>
    /// Length of the latest pause in seconds, kept as the base for the next doubling; m_PauseLeft
    /// is what remains of it.
    /// </summary>
    private float m_Pause;
    private float m_PauseLeft;
    private long m_Progress;
    /// <summary>
    /// Sum of Time.Beats since the last new byte, not a count of Update calls.
    /// </summary>
    private int m_Frames;
    /// <summary>
    /// Failed, refused and stalled attempts since construction or the last TryAgain; arriving bytes
    /// don't reset it.
    /// </summary>
    private int m_Failures;
    /// <summary>
    /// Starts at 1 because the constructor already creates the first request.
    /// </summary>
    private int m_RequestCount = 1;

    public AssetBundleDownload(string name, string url, string hash = "", ulong expectedSize = 0, bool requiresDownload = true)
    {
        Name = name;
        URL = url;
        ExpectedSize = expectedSize;
        RequiresDownload = requiresDownload;
        m_Hash = hash;
        m_Request = new BundleRequest(url, hash);
    }

    public string Name { get; }

    public string URL { get; }

    public ulong ExpectedSize { get; }

    public bool RequiresDownload { get; }

    public bool Started { get; private set; }

    /// <summary>True when the bundle has arrived or the download was aborted.</summary>
    public bool IsDone { get; private set; }

    public AssetBundle? Bundle { get; private set; }

    /// <summary>True after several consecutive failures; retries continue regardless.</summary>
    public bool IsCutOff => m_Failures >= TOO_MANY_FAILURES;

    /// <summary>True if the server no longer has this version of the bundle.</summary>
    public bool IsGone { get; private set; }

    /// <summary>Seconds spent downloading.</summary>
    public float Timer { get; private set; }

    public ulong Bytes => (ulong)m_Progress;

    public float Progress => IsDone ? 1 : m_Request.Progress;

    public float LoadingWeight => RequiresDownload ? DOWNLOAD_WEIGHT : CACHE_WEIGHT;

    public void StartDownload()
    {
        if (Started)
            return;
        Started = true;
        m_Request.Send();
    }

    /// <summary>Call once per frame.</summary>
    public void Update()
    {
        if (IsDone)
            return;
        if (m_PauseLeft > 0)
        {
            m_PauseLeft -= Time.RealStep;
            if (m_PauseLeft <= 0)
                m_Request.Send();
            return;
        }

        if (m_Request.Done)
            TakeResult();
        else if (m_Request.IsDownloading)
            WatchForStall();
    }

    /// <summary>Rejects the downloaded data as unusable.</summary>
    public void Refuse(string reason)
    {
        Bundle = null;
        IsDone = false;
        TryLater(reason);
    }

    public void TryAgain()
    {
        m_Failures = 0;
        m_Pause = 0;
        // Update sends a waiting request only from a positive pause, so a running pause shrinks to
        // the smallest positive float, not to 0. Without a running pause the value stays at or
        // below 0 and no second request goes out.
        m_PauseLeft = Math.Min(m_PauseLeft, float.Epsilon);
    }

    public void Abort()
    {
        if (IsDone)
            return;
        m_Request.Abort();
        // It may already have arrived, and a bundle left open could never be opened again.
        m_Request.Bundle?.Unload(keepObjects: false);
        IsDone = true;
    }

    public override string ToString()
    {
        string state = !Started ? "Queued"
            : m_Request.Done ? "Done"
            : m_Request.Progress.ToString("0.0");
        return $"{Name}-Download: {state}";
    }

    private void TakeResult()
    {
        // The same bundle may have been loaded by another path meanwhile; it can't be loaded twice.
        Bundle = m_Request.Bundle ?? AssetBundle.Find(Name);
        if (Bundle != null)
        {
            m_Progress = m_Request.ReceivedBytes;
            IsDone = true;
            return;
        }

        // Judged anew on each failure, and read before TryLater replaces m_Request.
        IsGone = m_Request.Status == NOT_FOUND || m_Request.IsOther;
        TryLater($"{m_Request.ErrorText} response code: {m_Request.Status}");
    }

    private void TryLater(string reason)
    {
        Log.Warning($"{Name} AssetBundleDownload.UpdateDownload() {URL} download error: {reason}");
        m_Failures++;
        // Successive pauses last 1, 2, 4, 8, 10, 10 seconds: the lower bound lifts the initial 0
        // to 1, the upper one cuts 16 to 10.
        m_Pause = Math.Clamp(m_Pause * 2, 1, LONGEST_PAUSE);
        Restart();
        m_PauseLeft = m_Pause;
    }

    private void WatchForStall()
    {
        // Runs only while a request is downloading, so pauses between attempts don't count.
        Timer += Time.RealStep;
        if (m_Request.ReceivedBytes != m_Progress)
        {
            m_Progress = m_Request.ReceivedBytes;
            m_Frames = 0;
            return;
        }

        // True when this step reaches or crosses a multiple of 15: from 14 with 2 beats, 16 / 15 =
        // 1 exceeds 14 / 15 = 0. Comparing quotients catches multiples that a step of several
        // beats jumps over.
        bool isReportDue = (m_Frames + Time.Beats) / REPORT_FRAMES > m_Frames / REPORT_FRAMES;
        m_Frames += Time.Beats;
        if (isReportDue && m_Frames >= SLOW_FRAMES)
            Log.Warning(DescribeStall("Waiting on byte"));
        else if (isReportDue && m_RequestCount > 1)
            Log.Info(DescribeStall("byte:"));
        if (m_Frames <= STALLED_FRAMES)
            return;
        m_Failures++;
        // Logged before Restart, which zeroes the byte and frame counters that the message shows.
        Log.Warning(DescribeStall("Timed out waiting for byte"));
        m_Request.Abort();
        Restart();
        m_Request.Send();
    }

    private string DescribeStall(string phrase) =>
        $"{Name} AssetBundleDownload.Update() {phrase} {m_Progress} ({m_Progress / MEGABYTE:F2}MB) / {ExpectedSize} ({ExpectedSize / MEGABYTE:F2}MB)"
        + $" progress: {Progress} time: {Timer} frames: {m_Frames} requests: {m_RequestCount}";

    private void Restart()
    {
        m_RequestCount++;
        m_Request = new BundleRequest(URL, m_Hash);
        m_Progress = 0;
        m_Frames = 0;
    }
}
