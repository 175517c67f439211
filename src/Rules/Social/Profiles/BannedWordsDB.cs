using System.Text;

namespace Ironvale.Rules;

/// <summary>Detects banned words, even with separators or repeated letters.</summary>
public sealed class BannedWordsDB : DataBase<BannedWord, string>
{
    public const int NAME_LENGTH_MIN = 3;

    public bool ContainsBannedWord(string text)
    {
        string lower = text.ToLowerInvariant();
        if (Scan(lower))
            return true;

        string collapsed = Collapse(lower);
        return collapsed != lower && Scan(collapsed);
    }

    private bool Scan(string text)
    {
        for (int start = 0; start + NAME_LENGTH_MIN <= text.Length; start++)
        {
            for (int length = NAME_LENGTH_MIN; start + length <= text.Length; length++)
            {
                if (Contains(text.Substring(start, length)))
                    return true;
            }
        }

        return false;
    }

    /// <summary>Keeps only letters and digits, and collapses repeats.</summary>
    private static string Collapse(string text)
    {
        var kept = new StringBuilder(text.Length);
        foreach (char c in text)
        {
            if (char.IsLetterOrDigit(c) && (kept.Length == 0 || kept[^1] != c))
                kept.Append(c);
        }

        return kept.ToString();
    }
}
