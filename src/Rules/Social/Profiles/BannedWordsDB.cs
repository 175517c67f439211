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

        string[] words = [.. lower.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(Collapse)];
        return words.Any(Scan) || IsSpelledOut(words);
    }

    /// <summary>
    /// Whether neighbouring words make up a banned one, as in "b a d". Parts of words, and words without a single letter among them, do so
    /// by chance: "finish it".
    /// </summary>
    private bool IsSpelledOut(string[] words)
    {
        for (int first = 0; first < words.Length; first++)
        {
            string joined = "";
            bool hasLetter = false;
            foreach (string word in words.AsSpan(first))
            {
                joined = Collapse(joined + word);
                hasLetter |= word.Length == 1;
                if (hasLetter && Contains(joined))
                    return true;
            }
        }

        return false;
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
