/*
 * Starts the support desk once game data is available and the player has a user ID, and then opens
 * its pages on request. Initialize calls InitializeInternal at once if both are there, or else
 * starts a task that waits and calls it at the end. InitializeInternal creates the implementation,
 * keeps its result in Initialized and passes on the player's metadata. m_Initializing blocks a
 * second start while one is pending, and Initialized unlocks the page methods.
 */
using System.Collections;
using System.Globalization;

namespace Ironvale.Game;

/// <summary>Logs the player in to the support desk after the game's login, and shows its pages.</summary>
public sealed partial class SupportDeskManager : Singleton<SupportDeskManager>
{
    private const string TAG = "[SupportDeskManager] ";
    private const int DAYS_PER_MONTH = 30;

    private bool m_Initializing;
    private SupportDeskImplementation? m_SupportDesk;

    public bool Initialized { get; private set; }

    /// <summary>
    /// Comparing with true turns the null of an absent wallet into false.
    /// </summary>
    public static bool HasDataAndIsLoggedIn() => DBManager.IsDataAvailable && PlayerWallet.Get()?.HasUserID() == true;

    public static string GetOperatingSystem() => App.Platform;

    /// <summary>Takes "13" from "Android OS 13 (API 33)"; a description of any other form is returned whole.</summary>
    public static string GetOperatingSystemVersion(string description)
    {
        // With the platform "Android" the rest is "13 (API 33)", which splits into "13", "API" and
        // "33)", and the first is taken. If nothing follows the prefix, the list pattern fails and
        // the whole description is returned.
        string prefix = GetOperatingSystem() + " OS ";
        return description.StartsWith(prefix, StringComparison.Ordinal)
            && description[prefix.Length..].Split([' ', '('], StringSplitOptions.RemoveEmptyEntries) is [var version, ..]
            ? version
            : description;
    }

    /// <summary>
    /// Built anew at each call, so a conversation opens with the current level and spending. The
    /// analytics manager must exist, while an absent uploader or wallet gives "" or 0.
    /// </summary>
    public static Dictionary<string, object> GetUserMetaData()
    {
        BraskAnalyticsManager analytics = BraskAnalyticsManager.Instance!;
        return new()
        {
            ["Country"] = AnalyticsUploader.Instance?.GetCountry() ?? "",
            ["OS"] = GetOperatingSystem(),
            ["OS Version"] = GetOperatingSystemVersion(Device.Os),
            ["Platform"] = Environment.OSVersion.Platform,
            ["Language"] = LocUtil.GetLanguageForCode(LocUtil.GetCurrentLanguageCode()),
            ["HasSpentMoney"] = analytics.GetTotalUsdSpent() > 0,
            ["SpenderLastMonth"] = analytics.HasSpentInLastDays(DAYS_PER_MONTH),
            ["TotalSpend"] = analytics.GetTotalUsdSpent(),
            ["NewUser"] = analytics.GetTotalDaysSinceInstall() < DAYS_PER_MONTH,
            ["GameName"] = App.ProductName,
            ["PlayerLevel"] = PlayerWallet.Get()?.GetPlayerLevel() ?? 0,
        };
    }

    public void Initialize()
    {
        // After a failed start both flags are false, so a later call tries again.
        if (m_Initializing || Initialized)
            return;
        m_Initializing = true;
        if (HasDataAndIsLoggedIn())
            InitializeInternal();
        else
            TaskManager.Instance.CreateTask(WaitForDataAndLogin()).Start(InitializeInternal);
    }

    public void ShowFAQs()
    {
        if (Initialized)
            m_SupportDesk!.ShowFAQs();
        else
            LogWarning("Tried showing FAQs before initialized");
    }

    public void ShowConversation()
    {
        if (Initialized)
            m_SupportDesk!.ShowConversation(GetUserMetaData());
        else
            LogWarning("Tried showing conversation before initialized");
    }

    private static void Log(string format, params object[] arguments) => Engine.Log.Info(Format(format, arguments));

    private static void LogWarning(string format, params object[] arguments) => Engine.Log.Warning(Format(format, arguments));

    private static void LogError(string format, params object[] arguments) => Engine.Log.Error(Format(format, arguments));

    /// <summary>
    /// Everything logged passes through string.Format, so variable text belongs in the arguments; a
    /// brace in the format itself would be read as a placeholder.
    /// </summary>
    private static string Format(string format, object[] arguments) => TAG + string.Format(CultureInfo.InvariantCulture, format, arguments);

    private static IEnumerator WaitForDataAndLogin()
    {
        Log("Waiting for data and login");
        // Hands over the method and not its result, so that the condition can be tested again
        // while waiting.
        yield return Wait.Until(HasDataAndIsLoggedIn);
        Log("Finished waiting for data and login");
    }

    private void InitializeInternal()
    {
        Log("Using runtime implementation");
        // Assigned before Initialized can become true, which is what lets the page methods use the
        // field without a null test.
        m_SupportDesk = new RuntimeImplementation();
        Initialized = m_SupportDesk.Initialize();
        if (!Initialized)
            LogError("Unable to initialize");
        m_Initializing = false;
        m_SupportDesk.updateMetaData(GetUserMetaData());
    }
}
