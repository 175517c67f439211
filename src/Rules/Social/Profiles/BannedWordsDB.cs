using System.Text;
using System.Text.RegularExpressions;

namespace Ironvale.Rules;

/// <summary>Detects banned words, even with separators or repeated letters.</summary>
public sealed class BannedWordsDB : DataBase<BannedWord, string>
{
    public const int NAME_LENGTH_MIN = 3;

    private Regex HarmlessWords => field ??= new Regex($@"\b({string.Join('|',
        from banned in GetValues()
        from word in banned.Harmless.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        select Regex.Escape(word).Replace(@"\*", @"\w*"))})\b");

    public bool ContainsBannedWord(string text)
    {
        string lower = HarmlessWords.Replace(text.ToLowerInvariant(), "");
        if (Scan(lower))
            return true;

        string[] words = [.. lower.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(GetLetters)];
        return words.Any(word => Contains(word) || Scan(Collapse(word))) || IsSpelledOut(words);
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
                joined += word;
                hasLetter |= Collapse(word).Length == 1;
                if (hasLetter && (Contains(joined) || Contains(Collapse(joined))))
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

    /// <summary>Drops all but letters and digits.</summary>
    private static string GetLetters(string text) => string.Concat(text.Where(char.IsLetterOrDigit));

    /// <summary>Makes one letter of each repeated one. Banned words with a double letter are found only without this.</summary>
    private static string Collapse(string letters)
    {
        var kept = new StringBuilder(letters.Length);
        foreach (char c in letters)
        {
            if (kept.Length == 0 || kept[^1] != c)
                kept.Append(c);
        }

        return kept.ToString();
    }
}
