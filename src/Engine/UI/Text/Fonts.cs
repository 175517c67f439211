using System.Text;

namespace Ironvale.Engine;

/// <summary>All faces in a chain: the first that has a letter draws it.</summary>
internal static class Fonts
{
    /// <summary>Order of the faces in a collection, by the language whose forms of the shared signs they have.</summary>
    private static readonly string[] s_Collection = ["ja", "ko", "zh-CN", "zh-TW"];

    private static readonly Dictionary<FontWeight, FontFace> s_Latin = [];
    private static readonly Dictionary<string, byte[]> s_Files = [];
    private static FontFace[]? s_Asian;
    private static string s_Language = "";

    /// <summary>As in "ja" or "zh-TW". Chinese, Japanese and Korean share signs but write some of them differently.</summary>
    public static string Language
    {
        get => s_Language;
        set
        {
            if (s_Language == value)
                return;
            s_Language = value;
            s_Asian = null;
            GlyphAtlas.Clear();
        }
    }

    public static FontFace Latin(FontWeight weight)
    {
        if (!s_Latin.TryGetValue(weight, out FontFace? face))
            s_Latin[weight] = face = new FontFace(Typefaces.Get(weight.ToString()), 0, isAsian: false);
        return face;
    }

    /// <summary>The face that has this letter; the Latin one when none has.</summary>
    public static FontFace Find(Rune letter, FontWeight weight)
    {
        FontFace latin = Latin(weight);
        if (latin.Glyph(letter.Value) != 0)
            return latin;
        foreach (FontFace face in s_Asian ??= [.. OpenAsian()])
        {
            if (face.Glyph(letter.Value) != 0)
                return face;
        }

        return latin;
    }

    private static IEnumerable<FontFace> OpenAsian()
    {
        int index = Math.Max(Array.IndexOf(s_Collection, Language), 0);
        foreach (string path in SystemFonts.FindAll())
        {
            FontFace? face = null;
            try
            {
                // Some have 20 MB and stay in memory: another language takes its face from the same file.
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
