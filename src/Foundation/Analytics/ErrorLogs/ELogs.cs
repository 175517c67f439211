/*
 * Takes each line from Log.Line, redacts and numbers it, and keeps it in m_Data until a page is
 * posted. EachFrame calls ProcessData about every two seconds of real time, and that starts
 * SendDataRetry, which turns the queue into one JSON page and repeats SendData until a post
 * succeeds. A non-null m_SendingJSON marks the page under way and keeps a second one from
 * starting, so pages go out one at a time and in order. Lines are collected before Enable too, and
 * go out with the first page.
 */
using System.Collections;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>Collects the engine log in numbered pages and, once enabled, posts them to the game server.</summary>
public sealed class ELogs : Behaviour
{
    private const float SEND_DELAY = 2, RETRY_DELAY = 2;
    private const string CLIENT_ID_PREF = "elogs_clientID";

    /// <summary>Characters of a page, beyond which its oldest lines are dropped. An encoded page must fit into one request.</summary>
    private const int MAX_PAGE_SIZE = 200_000, LINE_OVERHEAD = 50;

    private static ELogs? s_Instance;

    private readonly Queue<Line> m_Data = [];
    /// <summary>
    /// The sum of Size over m_Data. Both must change together, since AddData relies on it to stop
    /// before the queue is empty.
    /// </summary>
    private int m_DataSize;
    private string? m_SendingJSON;
    private bool m_LogsEnabled;
    private bool m_AppDataReceived;
    private bool m_ShuttingDown;
    private string m_UserID = "", m_BuildNum = "", m_BuildNum2 = "", m_BuildEnv = "", m_BuildType = "", m_GUID = "", m_ClientID = "";
    /// <summary>
    /// Starts at the full delay, so the first frame that takes any time already tries to send: 2 +
    /// 0.02 &gt; 2.
    /// </summary>
    private float m_Timer = SEND_DELAY;
    private int m_Line;
    private int m_Page = 1;

    public static ELogs Instance => s_Instance.Exists() ? s_Instance : World.Create("Elogs (Singleton)").Add<ELogs>();

    /// <summary>The page that shows this run's log.</summary>
    public static string ViewAddress => $"{Host.Services.Server.Address}/elogs/elogs-view-temp2.php?guid={GetGUID()}";

    public string LastError { get; private set; } = "";

    public float LastErrorTime { get; private set; }

    public static bool IsEnabled() => Instance.m_LogsEnabled;

    public static string GetGUID() => Instance.m_GUID;

    public void Enable(string buildNumber, string revision, string buildType, string environment)
    {
        // Only the first call counts, so the GUID in ViewAddress stays the same afterwards.
        if (m_LogsEnabled)
            return;
        m_BuildNum = buildNumber;
        m_BuildNum2 = revision;
        m_BuildType = buildType;
        m_BuildEnv = environment;
        m_LogsEnabled = true;
        m_GUID = Guid.NewGuid().ToString();
        InitClientID();
        Log.Info($"[ELogs] Enabled \nsvn: {revision}\ntc: {buildNumber}\nenv: {environment}\ntype: {buildType}\nplatform: {App.Platform}");
    }

    public void InitClientID() => m_ClientID = PlayerPreferences.GetOrCreateGuid(CLIENT_ID_PREF);

    /// <summary>
    /// Read at each post, so a retry of an old page already carries the new ID.
    /// </summary>
    public void SetUserID(string name) => m_UserID = name;

    protected override void WhenCreated()
    {
        if (s_Instance.Exists())
        {
            World.Destroy(Object);
            return;
        }

        s_Instance = this;
        Object.KeepAcrossScenes();

        // Writing the first payload takes long, and falls into the loading of the first island.
        Task.Run(static () => Json.Write(new[] { default(Line).ToPayload() }));
    }

    protected override void WhenEnabled() => Log.Line += HandleLog;

    protected override void WhenDisabled()
    {
        Log.Line -= HandleLog;
        ProcessData();
    }

    protected override void WhenQuitting() => m_ShuttingDown = true;

    protected override void WhenDestroyed() => m_ShuttingDown = true;

    protected override void EachFrame()
    {
        m_Timer += Time.RealStep;
        if (m_Timer <= SEND_DELAY)
            return;
        m_Timer = 0;
        ProcessData();
    }

    private void HandleLog(string text, string stack, LogKind kind)
    {
        (string prefix, int type) = kind switch
        {
            LogKind.Error => ("[ERROR] ", -2),
            LogKind.Exception => ("[EXCEPTION] ", -3),
            LogKind.Warning => ("", -4),
            _ => ("", 0),
        };
        // Goes by the order of LogKind's values, so reordering them changes what LastError
        // remembers.
        if (kind >= LogKind.Error)
        {
            LastError = prefix + text;
            LastErrorTime = (float)Time.RealNow;
        }
        AddData(prefix + text, type, stack);
    }

    private void AddData(string text, int type, string stack)
    {
        Redaction redaction = Redaction.ForThisComputer;
        // m_Line isn't reset with the page: if page 1 ends with 1-40, the next line is 2-41, and a
        // gap in the numbers shows that lines were dropped.
        var line = new Line($"{m_Page}-{++m_Line} {redaction.Apply(text)}", type, redaction.Apply(stack), (float)Time.RealNow);
        m_Data.Enqueue(line);
        m_DataSize += line.Size;
        // Lines of size 500 fit 400 times; one more drops the oldest. A single line above the
        // limit drops everything, itself included, which brings the size to 0 and ends the loop.
        while (m_DataSize > MAX_PAGE_SIZE)
            m_DataSize -= m_Data.Dequeue().Size;
    }

    private void ProcessData()
    {
        // While a page is being retried, new lines wait in m_Data, where AddData limits them.
        if (m_LogsEnabled && m_Data.Count > 0 && !m_ShuttingDown && m_SendingJSON == null && Host.Services.Server.Address.Length > 0)
            Run(SendDataRetry());
    }

    private IEnumerator SendDataRetry()
    {
        // The queue is emptied and the page number raised before the first wait, so lines that
        // arrive during the post belong to the next page.
        m_SendingJSON = Json.Write(m_Data.Select(static line => line.ToPayload()).ToArray());
        m_Data.Clear();
        m_DataSize = 0;
        m_Page++;
        yield return SendData();
        while (m_SendingJSON != null)
        {
            yield return Wait.RealSeconds(RETRY_DELAY);
            yield return SendData();
        }
    }

    private IEnumerator SendData()
    {
        var form = new Dictionary<string, string> { ["guid"] = m_GUID, ["userid"] = m_UserID, ["data"] = m_SendingJSON! };
        // The device description goes with each attempt until one has succeeded, and then no more.
        if (!m_AppDataReceived)
            form["appData"] = DescribeDevice();
        WebTransfer post = WebTransfer.PostForm(Host.Services.Server.Address + "/elogs/elogs-save.php", form).SendInBackground();
        yield return Wait.Until(() => post.Done);
        if (post.NetworkError || post.HttpError)
        {
            // This message returns through HandleLog, so it joins the next page and becomes
            // LastError.
            Log.Error("[Elogs] Error sending previous page: " + post.ErrorText);
        }
        else
        {
            m_SendingJSON = null;
            m_AppDataReceived = true;
        }
    }

    private string DescribeDevice() => Json.Write(new AnalyticsPayload
    {
        ["version"] = App.Version,
        ["model"] = Device.Model,
        ["deviceName"] = Device.Name,
        ["platform"] = Environment.OSVersion.Platform,
        ["identifier"] = App.Id,
        ["os"] = Device.Os,
        ["quality_level"] = QualityManager.GetQuality(),
        ["gpu"] = Device.GraphicsText,
        ["system_language"] = App.Language,
        ["productName"] = App.ProductName,
        ["buildNum"] = m_BuildNum,
        ["buildNum2"] = m_BuildNum2,
        ["buildType"] = m_BuildType,
        ["buildEnv"] = m_BuildEnv,
        ["userID"] = m_UserID,
        ["clientID"] = m_ClientID,
    });

    private readonly record struct Line(string Text, int Type, string Stack, float Seconds)
    {
        public int Size => Text.Length + Stack.Length + LINE_OVERHEAD;

        public AnalyticsPayload ToPayload() => new() { ["msg"] = Text, ["msgType"] = Type, ["msg2"] = Stack, ["time"] = Seconds };
    }
}
