namespace Ironvale.Engine;

/// <summary>Finds the system's faces for Asian scripts, which are too large to ship.</summary>
internal static class SystemFonts
{
    /// <summary>File names by preference; the first that exists is taken.</summary>
    private static readonly string[] s_Files =
    [
        "NotoSansCJK-Bold.ttc", "NotoSansCJKjp-Bold.otf", "NotoSansCJK-Regular.ttc", "SourceHanSans-Bold.ttc",
        "YuGothB.ttc", "msyhbd.ttc", "meiryob.ttc", "malgunbd.ttf", "msjhbd.ttc", "msgothic.ttc",
        "ヒラギノ角ゴシック W6.ttc", "Hiragino Sans GB.ttc", "AppleSDGothicNeo.ttc", "STHeiti Medium.ttc", "Arial Unicode.ttf",
        "DroidSansFallbackFull.ttf", "wqy-zenhei.ttc",
    ];

    /// <summary>All faces found, best first; several, because one file seldom has all scripts.</summary>
    public static IEnumerable<string> FindAll()
    {
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        ILookup<string, string> found = Folders().Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.?t?", options))
            .ToLookup(path => Path.GetFileName(path), StringComparer.OrdinalIgnoreCase);
        return s_Files.Where(found.Contains).Select(name => found[name].First());
    }

    private static IEnumerable<string> Folders()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
            return [Environment.GetFolderPath(Environment.SpecialFolder.Fonts)];
        if (OperatingSystem.IsMacOS())
            return ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts")];
        return ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts")];
    }
}
