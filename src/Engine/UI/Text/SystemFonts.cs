namespace Ironvale.Engine;

/// <summary>Finds the system's fonts for Asian scripts, which are too large to ship.</summary>
internal static class SystemFonts
{
    /// <summary>File names by preference, each with the language whose character forms it has; empty if it has all.</summary>
    private static readonly (string Name, string Language)[] s_Files =
    [
        ("NotoSansCJK-Bold.ttc", ""), ("NotoSansCJKjp-Bold.otf", ""), ("NotoSansCJK-Regular.ttc", ""), ("SourceHanSans-Bold.ttc", ""),
        ("YuGothB.ttc", "ja"), ("msyhbd.ttc", "zh-CN"), ("meiryob.ttc", "ja"), ("malgunbd.ttf", "ko"), ("msjhbd.ttc", "zh-TW"), ("msgothic.ttc", "ja"),
        ("ヒラギノ角ゴシック W6.ttc", "ja"), ("Hiragino Sans GB.ttc", "zh-CN"), ("AppleSDGothicNeo.ttc", "ko"), ("STHeiti Medium.ttc", "zh-TW"),
        ("Arial Unicode.ttf", ""), ("DroidSansFallbackFull.ttf", ""), ("wqy-zenhei.ttc", ""),
    ];

    /// <summary>
    /// Returns all fonts found, best first, since one file seldom covers all scripts. Those for the language come first, or its texts would
    /// mix two faces.
    /// </summary>
    public static IEnumerable<string> FindAll(string language)
    {
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        ILookup<string, string> found = Folders().Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.?t?", options))
            .ToLookup(path => Path.GetFileName(path), StringComparer.OrdinalIgnoreCase);
        return s_Files.Where(file => found.Contains(file.Name))
            .OrderBy(file => file.Language.Length > 0 && file.Language != language)
            .Select(file => found[file.Name].First());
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
