/*
 * Wraps common string tests so that null gives an ordinary result instead of an exception, and
 * joins texts without a new builder per call. Build uses its own buffer and is complete in one
 * call. Add and AddLine collect text in the other buffer until Finish returns it or Flush discards
 * it, so Build may be called in between without disturbing that text.
 */
using System.Text;

namespace Ironvale.Game.Core;

/// <summary>Null-safe string tests, and concatenation in two shared buffers. All comparisons are ordinal. Main thread only.</summary>
public static class Str
{
    public const string EMPTY = "";

    private static readonly StringBuilder s_BuildBuilder = new();
    private static readonly StringBuilder s_AddBuilder = new();

    public static bool IsEmpty(string? s) => string.IsNullOrEmpty(s);

    /// <summary>
    /// Two nulls are equal, but null and an empty string are not.
    /// </summary>
    public static bool Equals(string? s1, string? s2) => string.Equals(s1, s2, StringComparison.Ordinal);

    /// <summary>False for an empty substring, although every string starts and ends with one.</summary>
    public static bool Contains(string? s1, string? s2) => s1 != null && !IsEmpty(s2) && s1.Contains(s2!, StringComparison.Ordinal);

    public static bool Contains(string? s, char c) => FirstIndexOf(s, c) >= 0;

    /// <summary>
    /// A null string gives -1, the same as a missing character; Contains relies on this.
    /// </summary>
    public static int FirstIndexOf(string? s, char c) => s?.IndexOf(c) ?? -1;

    public static int LastIndexOf(string? s, char c) => s?.LastIndexOf(c) ?? -1;

    /// <summary>
    /// Unlike Contains, this is true for an empty s2 if s1 is not null.
    /// </summary>
    public static bool StartsWith(string? s1, string? s2) => s1 != null && s2 != null && s1.StartsWith(s2, StringComparison.Ordinal);

    public static bool EndsWith(string? s1, string? s2) => s1 != null && s2 != null && s1.EndsWith(s2, StringComparison.Ordinal);

    public static bool StartsWith(string? s, char c) => s?.StartsWith(c) ?? false;

    public static bool EndsWith(string? s, char c) => s?.EndsWith(c) ?? false;

    /// <summary>Concatenates strings; nulls are skipped.</summary>
    public static string Build(params ReadOnlySpan<string?> texts)
    {
        s_BuildBuilder.Clear();
        Append(s_BuildBuilder, texts);
        return s_BuildBuilder.ToString();
    }

    /// <summary>Adds to the text that <see cref="Finish"/> will return.</summary>
    public static void Add(params ReadOnlySpan<string?> texts) => Append(s_AddBuilder, texts);

    public static void AddLine(params ReadOnlySpan<string?> texts)
    {
        Append(s_AddBuilder, texts);
        // The line break is the same on each platform; without arguments, only the break is added.
        s_AddBuilder.Append('\n');
    }

    public static string Finish()
    {
        string text = s_AddBuilder.ToString();
        // Emptied here so that the next text starts afresh; a second call in a row returns an
        // empty string.
        s_AddBuilder.Clear();
        return text;
    }

    public static void Flush() => s_AddBuilder.Clear();

    private static void Append(StringBuilder builder, ReadOnlySpan<string?> texts)
    {
        foreach (string? text in texts)
            builder.Append(text);
    }
}
