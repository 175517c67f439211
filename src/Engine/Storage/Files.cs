using System.Text;

namespace Ironvale.Engine;

/// <summary>
/// Access to the player's data folder. Paths are relative to it and can't escape it. Failures are logged and return false or null.
/// </summary>
public static class Files
{
    private static bool s_IsTemporary;

    public static string Folder { get; private set; } = "";

    /// <summary>Returns the full path of an entry in the folder.</summary>
    /// <exception cref="UnauthorizedAccessException">The path is outside the folder.</exception>
    public static string Resolve(string path)
    {
        string full = Path.GetFullPath(Path.Combine(Folder, path));
        return full == Folder || full.StartsWith(Folder + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? full
            : throw new UnauthorizedAccessException("The path is outside the data folder");
    }

    public static bool Exists(string path) => Try(path, File.Exists);

    public static byte[]? Read(string path) => Try(path, full => File.Exists(full) ? File.ReadAllBytes(full) : null);

    public static string? ReadText(string path) => Read(path) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    public static bool Write(string path, byte[] bytes) => Try(path, full =>
    {
        SafeFile.Write(full, bytes);
        return true;
    });

    public static bool WriteText(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    public static bool Delete(string path) => Try(path, full =>
    {
        File.Delete(full);
        return true;
    });

    /// <summary>Returns the paths of a folder's files, sorted by name.</summary>
    public static string[] List(string folder, string pattern = "*") => Try(folder, full => Directory.Exists(full)
        ? [.. Directory.GetFiles(full, pattern).Select(file => Path.GetRelativePath(Folder, file)).Order(StringComparer.Ordinal)]
        : Array.Empty<string>()) ?? [];

    internal static void Open(HostOptions options)
    {
        s_IsTemporary = options is { Headless: true, DataFolder: null };
        Folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(
            s_IsTemporary ? Path.Combine(Path.GetTempPath(), $"{App.Id}-{Environment.ProcessId}") : options.DataFolder ?? DefaultFolder(options.Title)));
    }

    /// <summary>The default data folder of a product.</summary>
    public static string DefaultFolder(string product) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), product);

    /// <summary>Deletes the temporary folder of a headless run that was not given a data folder.</summary>
    internal static void Close()
    {
        if (s_IsTemporary && Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
    }

    private static T? Try<T>(string path, Func<string, T> use)
    {
        try
        {
            return use(Resolve(path));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error($"{Path.GetFileName(path)}: {problem.Message}");
            return default;
        }
    }
}
