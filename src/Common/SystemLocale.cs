using System.Runtime.InteropServices;

namespace Ironvale;

/// <summary>The language and region that the user has set on this computer.</summary>
public static partial class SystemLocale
{
    private const int LONGEST = 85;

    /// <summary>In lower case ("de-at"), or empty.</summary>
    public static string Name { get; } = Find().Split('.')[0].Replace('_', '-').ToLowerInvariant() is { Length: > 1 } name ? name : "";

    /// <summary>The process always runs in the invariant culture, so this queries the operating system.</summary>
    private static string Find()
    {
        if (OperatingSystem.IsWindows())
            return ReadWindows();
        string[] names = ["LC_ALL", "LC_MESSAGES", "LANG"];
        return names.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => !string.IsNullOrEmpty(value)) ?? "";
    }

    private static unsafe string ReadWindows()
    {
        char* name = stackalloc char[LONGEST];
        return GetUserLocale(name, LONGEST) > 0 ? new string(name) : "";
    }

    [LibraryImport("kernel32", EntryPoint = "GetUserDefaultLocaleName")]
    private static unsafe partial int GetUserLocale(char* name, int size);
}
