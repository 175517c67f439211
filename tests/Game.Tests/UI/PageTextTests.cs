/*
 * Checks PageText.Parse on one page that mixes the markup it must flatten.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Tests;

public sealed class PageTextTests
{
    [Fact]
    public void All_text_is_read_without_markup()
    {
        (string title, string body) = PageText.Parse("""
            <h1>How to <b>play</b></h1>
            <p>Two sides,
            one sea.</p>
            <p><a href="#base">Base</a> · <a href="#map">Map</a></p>
            <h2 id="base">Base</h2>
            <ul><li>Press <kbd>Esc</kbd>.</li><li>40&nbsp;% wins</li></ul>
            <table><tr><th></th><th>pays for</th></tr> <tr><th>Oil</th> <td>buildings</td></tr></table>
            <dl><dt>Lost?</dt><dd>Ask <a href="https://example.com">us</a>.</dd></dl>
            """)!.Value;

        Assert.Equal("How to play", title);
        // The paragraph of mere links vanishes, the line break within a sentence becomes a space,
        // the non-breaking space survives, and the empty header cell leaves no separator.
        Assert.Equal("Two sides, one sea.\n\nBASE\n• Press Esc.\n• 40\u00A0% wins\npays for\nOil · buildings\n\nLost?\nAsk us.", body);
    }
}
