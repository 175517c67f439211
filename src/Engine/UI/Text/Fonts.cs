using System.Text;

namespace Ironvale.Engine;

/// <summary>The font fallback chain: the first face that has a character draws it.</summary>
internal static class Fonts
{
    /// <summary>The order of faces in a collection, by the language whose forms of the shared characters they contain.</summary>
    private static readonly string[] s_Collection = ["ja", "ko", "zh-CN", "zh-TW"];

    /// <summary>Latin faces have them, too, but Chinese and Japanese draw them as wide as their characters, and the dots in the middle of the line.</summary>
    private const string ASIAN_MARKS = "…“”";

    private static readonly Dictionary<FontWeight, FontFace> s_Latin = [];
    private static readonly Dictionary<string, byte[]> s_Files = [];
    private static readonly List<FontFace> s_Asian = [];
    private static IEnumerator<FontFace>? s_Unopened;
    private static string s_Language = "";

    /// <summary>Such as "ja" or "zh-TW". Chinese, Japanese and Korean share characters but draw some of them differently.</summary>
    public static string Language
    {
        get => s_Language;
        set
        {
            if (s_Language == value)
                return;
            s_Language = value;
            s_Asian.Clear();
            s_Unopened = null;
            GlyphAtlas.Clear();
        }
    }

    public static FontFace Latin(FontWeight weight)
    {
        if (!s_Latin.TryGetValue(weight, out FontFace? face))
            s_Latin[weight] = face = new FontFace(Typefaces.Get(weight.ToString()), 0, isAsian: false);
        return face;
    }

    /// <summary>Returns the first face that has the character, or the Latin one if no face does.</summary>
    public static FontFace Find(Rune letter, FontWeight weight)
    {
        FontFace latin = Latin(weight);
        if (latin.Glyph(letter.Value) != 0 && !(letter.IsBmp && ASIAN_MARKS.Contains((char)letter.Value) && Language is "ja" or "zh-CN" or "zh-TW"))
            return latin;
        for (int i = 0; i < s_Asian.Count || OpenNext(); i++)
        {
            if (s_Asian[i].Glyph(letter.Value) != 0)
                return s_Asian[i];
        }

        return latin;
    }

    /// <summary>The files are large, so each is read only when the previous ones lack a character.</summary>
    private static bool OpenNext()
    {
        s_Unopened ??= OpenAsian().GetEnumerator();
        if (!s_Unopened.MoveNext())
            return false;
        s_Asian.Add(s_Unopened.Current);
        return true;
    }

    private static IEnumerable<FontFace> OpenAsian()
    {
        int index = Math.Max(Array.IndexOf(s_Collection, Language), 0);
        foreach (string path in SystemFonts.FindAll(Language))
        {
            FontFace? face = null;
            try
            {
                // Files are cached, because another language may use a different face of the same file.
                if (!s_Files.TryGetValue(path, out byte[]? file))
                    s_Files[path] = file = File.ReadAllBytes(path);
                face = new FontFace(file, path.Contains("CJK") && path.EndsWith(".ttc") ? index : 0, isAsian: true);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                Log.Warning($"[Fonts] {path} can't be used: {problem.Message}");
            }

            if (face != null)
                yield return face;
        }
    }
}
