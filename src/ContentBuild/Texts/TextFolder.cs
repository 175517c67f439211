using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Texts;

/// <summary>The player-facing texts: one file of keys and texts per language.</summary>
public sealed class TextFolder
{
    private const string KEYS = "keys";

    private readonly Dictionary<string, Dictionary<string, string>> m_Texts = [];

    /// <summary>The keys that the code uses, with the number of arguments it supplies.</summary>
    public Dictionary<string, int> UsedKeys { get; } = [];

    public TextFolder(string path, ICollection<Problem> problems)
    {
        foreach (string code in Languages.Codes)
            m_Texts.Add(code, Read(path, code, problems));
        if (Open(path, KEYS, problems) is { } keys)
        {
            foreach (DesignRow row in keys.Rows)
                UsedKeys[row["key"]] = row.Whole("arguments");
        }
    }

    /// <summary>A language's texts by key, ignoring case.</summary>
    public IReadOnlyDictionary<string, string> this[string code] => m_Texts[code];

    /// <summary>A language's texts, in English where it has none yet.</summary>
    public IEnumerable<KeyValuePair<string, string>> Complete(string code) =>
        m_Texts[Languages.ENGLISH].Concat(m_Texts[code].Where(text => text.Value.Length > 0)).GroupBy(text => text.Key, StringComparer.OrdinalIgnoreCase)
            .Select(same => same.Last());

    private static Dictionary<string, string> Read(string path, string code, ICollection<Problem> problems)
    {
        var texts = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (Open(path, code, problems) is not { } file)
            return texts;

        foreach (DesignRow row in file.Rows)
        {
            if (!texts.TryAdd(row["key"], row["text"]))
                row.Report("key", $"{row["key"]} is defined twice");
        }

        return texts;
    }

    private static DesignFile? Open(string path, string name, ICollection<Problem> problems)
    {
        string file = Path.Combine(path, name + ".csv");
        return File.Exists(file) ? new DesignFile(name, File.ReadAllText(file), problems) : null;
    }
}
