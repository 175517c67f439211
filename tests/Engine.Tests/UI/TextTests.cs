/*
 * Measures strings through Text components on the test canvas and judges them against other
 * measurements rather than fixed pixel sizes. Width compares a string with plain text, and the
 * line test divides the wrapped height by that of a single line.
 */
using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class TextTests : UiTest
{
    /// <summary>
    /// The last case has rich text off, so the tags must count as letters and outgrow
    /// "&lt;b&gt;wid". In the third the unclosed unknown tag stays visible.
    /// </summary>
    [Theory]
    [InlineData("<b>wide</b>", true, "wide", "bold is wider, and the tags are gone")]
    [InlineData("<size=32>wide</size>", true, "wide", "larger is wider")]
    [InlineData("<link>wide", true, "wide", "unknown tags are text")]
    [InlineData("<b>wide</b>", false, "<b>wid", "players can't use tags")]
    public void Tags_apply_only_in_rich_text(string text, bool rich, string narrower, string because) =>
        Assert.True(Width(text, rich) > Width(narrower, false), because);

    /// <summary>What is left of an emoji whose pictures a filter has removed, and what some keyboards add.</summary>
    [Theory]
    [InlineData("ahoy\u200D\u200D")]
    [InlineData("a\uFE0Fhoy")]
    [InlineData("\u200Fah\u2060oy\uFEFF")]
    public void Joiners_marks_and_selectors_are_invisible(string text) => Assert.Equal(Width("ahoy", false), Width(text, false), .01f);

    /// <summary>
    /// A word without a break is still split at 60, blanks at the end open no second line, and an
    /// empty text is one line high.
    /// </summary>
    [Theory]
    [InlineData("two words", 60, 2)]
    [InlineData("first\nsecond", 500, 2)]
    [InlineData("unbreakable", 60, 2)]
    [InlineData("雨が降れば鉄は二倍", 60, 3)]
    [InlineData("trailing blanks    ", 130, 1)]
    [InlineData("", 100, 1)]
    public void Lines_end_where_the_script_allows(string value, float width, int lines)
    {
        var text = Add<Text>(Box(Root, "Text", 0, 0, width, 100));
        text.Value = value;
        text.Wrap = true;
        float line = Add<Text>(Box(Root, "Line", 0, 0, width, 100)).PreferredHeight;
        // Lines with characters above U+3000 are taller by 1.288 to 1.2, so the divisor grows with
        // them.
        Assert.Equal(lines, MathF.Round(text.PreferredHeightFor(width) / (value.Any(c => c > 0x3000) ? line * 1.288f / 1.2f : line)));
    }

    private float Width(string value, bool rich)
    {
        var text = Add<Text>(Box(Root, "Text", 0, 0, 100, 100));
        text.Value = value;
        text.Rich = rich;
        return text.PreferredWidth;
    }
}
