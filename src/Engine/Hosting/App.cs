using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Reflection;

namespace Ironvale.Engine;

/// <summary>Information about the application, and its integration with the desktop.</summary>
public static class App
{
    /// <summary>Used in folder names, bundle names and requests; the content is the same on every desktop.</summary>
    public static string Platform => "Android";

    private const string STORE_SCHEME = "market";
    private const long REACHABILITY_PAUSE = 5000;

    private static readonly string[] s_OpenSchemes = [Uri.UriSchemeHttp, Uri.UriSchemeHttps, Uri.UriSchemeMailto];

    private static volatile Reachability s_Reachability = Reachability.LocalNetwork;
    private static long s_ReachabilityDue;

    public static string Version { get; } = typeof(App).Assembly.GetName().Version is { } v ? $"{v.Major}.{v.Minor}.{v.Build}" : "0.0.0";

    /// <summary>Taken from the window title.</summary>
    public static string ProductName => Host.Options.Title.Length > 0 ? Host.Options.Title : Assembly.GetEntryAssembly()?.GetName().Name ?? "Game";

    public static string Id => ProductName.ToLowerInvariant().Replace(' ', '-');

    /// <summary>The user's language code, without the region.</summary>
    public static string Language => Locale.Length > 0 ? Locale.Split('-')[0] : "en";

    /// <summary>The user's language and region in lower case ("de-at"), or empty.</summary>
    public static string Locale => SystemLocale.Name;

    /// <summary>A local or web page that substitutes for the platform's store.</summary>
    public static string StorePage { get; set; } = "";

    /// <summary>A machine without a network can still reach its local server.</summary>
    public static Reachability Reachability
    {
        get
        {
            if (Environment.TickCount64 >= s_ReachabilityDue)
            {
                // The system query is slow.
                s_ReachabilityDue = Environment.TickCount64 + REACHABILITY_PAUSE;
                Task.Run(static () => s_Reachability = MeasureReachability());
            }

            return s_Reachability;
        }
    }

    /// <summary>Opens a URL in the user's browser or mail client. Other schemes are rejected.</summary>
    public static bool OpenUrl(string address)
    {
        if (!Uri.TryCreate(address.Trim(), UriKind.Absolute, out Uri? target))
            return Refuse("no address");
        if (target.Scheme == STORE_SCHEME)
            return StorePage.Length > 0 ? Start(StorePage) : Refuse("there is no store page");
        return s_OpenSchemes.Contains(target.Scheme) ? Start(target.AbsoluteUri) : Refuse($"the scheme {target.Scheme} is not allowed");
    }

    private static Reachability MeasureReachability() =>
        NetworkInterface.GetAllNetworkInterfaces().Any(net => net.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown)
            ? Reachability.LocalNetwork
            : Reachability.None;

    private static bool Refuse(string reason)
    {
        Log.Warning($"A URL was not opened: {reason}");
        return false;
    }

    private static bool Start(string target)
    {
        if (Host.Options.Headless)
            return true;
        try
        {
            Process.Start(new ProcessStartInfo(target) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Exception problem) when (problem is System.ComponentModel.Win32Exception or IOException)
        {
            return Refuse(problem.Message);
        }
    }
}
