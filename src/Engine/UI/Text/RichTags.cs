/*
 * Tracks the formatting that rich text tags have switched on while TextLayout walks through a
 * string. The layout calls Start before a text and Read at a '<'; Read passes the tag to Open or
 * Close, which change the counters and stacks, and the properties then describe the letters that
 * follow. Without Start, a tag left open would carry over into the next text.
 */
using System.Globalization;

namespace Ironvale.Engine;

/// <summary>
/// Parses rich text tags: &lt;b&gt;, &lt;i&gt;, &lt;color=…&gt; and &lt;size=…&gt;. Anything else in angle brackets is plain text.
/// </summary>
internal sealed class RichTags
{
    private const float ITALIC = 8;

    private static readonly Dictionary<string, Color> s_Colors = new()
    {
        ["white"] = Engine.Color.White,
        ["black"] = Engine.Color.Black,
        ["red"] = new(1, 0, 0),
        ["green"] = new(0, .5f, 0),
        ["lime"] = new(0, 1, 0),
        ["blue"] = new(0, 0, 1),
        ["yellow"] = new(1, .92f, .016f),
        ["orange"] = new(1, .65f, 0),
        ["grey"] = new(.5f, .5f, .5f),
        ["cyan"] = new(0, 1, 1),
        ["magenta"] = new(1, 0, 1),
        ["purple"] = new(.5f, 0, .5f),
        ["brown"] = new(.65f, .16f, .16f),
    };

    /// <summary>
    /// The innermost open tag is last, so closing it brings back the value around it.
    /// </summary>
    private readonly List<Color> m_Colors = [];
    private readonly List<float> m_Sizes = [];
    /// <summary>
    /// Counted, so that the first closing tag of two nested ones doesn't end the bold.
    /// </summary>
    private int m_Bold;
    private int m_Italic;

    public Color? Color => m_Colors.Count > 0 ? m_Colors[^1] : null;

    /// <summary>In canvas units; null uses the text's own size.</summary>
    public float? Size => m_Sizes.Count > 0 ? m_Sizes[^1] : null;

    public bool IsBold => m_Bold > 0;

    public float Slant => m_Italic > 0 ? ITALIC : 0;

    public void Start()
    {
        m_Colors.Clear();
        m_Sizes.Clear();
        m_Bold = m_Italic = 0;
    }

    /// <summary>Applies the tag at the start of the span and returns its length; 0 if there is no tag.</summary>
    public int Read(ReadOnlySpan<char> text)
    {
        int end = text.IndexOf('>');
        // The span must not be empty.
        if (text[0] != '<' || end < 2)
            return 0;
        // For "<size=20>", end is 8: Open gets "size=20" and the caller skips 9 characters.
        bool isKnown = text[1] == '/' ? Close(text[2..end]) : Open(text[1..end]);
        return isKnown ? end + 1 : 0;
    }

    private bool Open(ReadOnlySpan<char> tag)
    {
        int sign = tag.IndexOf('=');
        ReadOnlySpan<char> value = sign < 0 ? "" : tag[(sign + 1)..].Trim('"');
        switch (sign < 0 ? tag : tag[..sign])
        {
            case "b":
                m_Bold++;
                return true;
            case "i":
                m_Italic++;
                return true;
            // A size that is zero, negative or no number is refused, which leaves the tag visible
            // as text.
            case "size" when float.TryParse(value, CultureInfo.InvariantCulture, out float size) && size > 0:
                m_Sizes.Add(size);
                return true;
            case "color" when TryColor(value, out Color color):
                m_Colors.Add(color);
                return true;
            default:
                return false;
        }
    }

    private bool Close(ReadOnlySpan<char> tag)
    {
        // A closing tag without an open one is refused too, so the counters can't become negative.
        switch (tag)
        {
            case "b" when m_Bold > 0:
                m_Bold--;
                return true;
            case "i" when m_Italic > 0:
                m_Italic--;
                return true;
            case "size" when m_Sizes.Count > 0:
                m_Sizes.RemoveAt(m_Sizes.Count - 1);
                return true;
            case "color" when m_Colors.Count > 0:
                m_Colors.RemoveAt(m_Colors.Count - 1);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Looks the name up by span, without allocating a string. Names are case-sensitive; only
    /// values with a leading # reach the parser.
    /// </summary>
    private static bool TryColor(ReadOnlySpan<char> value, out Color color) =>
        s_Colors.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(value, out color)
        || (value.StartsWith("#") && Engine.Color.TryParse(value, out color));
}
