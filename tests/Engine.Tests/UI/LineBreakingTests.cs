/*
 * Checks where lines break in several scripts, by comparing measured widths instead of reading the
 * lines themselves.
 */
using Xunit;

namespace Ironvale.Engine.Tests;

public sealed class LineBreakingTests : UiTest
{
    [Theory]
    [InlineData("Put the kettle on", "Put the kettle")]
    [InlineData("Somewhat less oil: 36 000", "Somewhat less oil:")]
    [InlineData("船を今出せ。", "船を今出")]
    [InlineData("お楽しみロッカー", "お楽しみ")]
    [InlineData("他们大家说“好”", "他们大家说")]
    [InlineData("주전자를 올려", "주전자를")]
    public void A_line_that_is_a_little_too_long_ends_where_its_script_allows(string text, string firstLine)
    {
        Text written = Box(Root, "Text", 0, 0, 100, 50).Object.Add<Text>();
        written.Value = firstLine;
        float expected = written.PreferredWidth;
        written.Value = text;

        // One unit less than the full width forces a break, and the widest line left must be the
        // expected first one.
        Assert.Equal(expected, written.Measure(written.PreferredWidth - 1).X, .01f);
    }
}
