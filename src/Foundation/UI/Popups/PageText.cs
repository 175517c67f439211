using System.Net;
using System.Text;
using System.Text.RegularExpressions;

namespace Ironvale.Game.UI;

/// <summary>The text of one of the server's pages, without its markup. Links within the page are left out.</summary>
public static partial class PageText
{
    /// <summary>Returns the page's first heading and everything below it, or null if the page has no text.</summary>
    public static (string Title, string Body)? Parse(string html)
    {
        Match[] blocks = Block().Matches(html).ToArray();
        if (blocks.Length == 0)
            return null;
        var body = new StringBuilder();
        for (int i = 1; i < blocks.Length; i++)
            body.Append(GapBetween(TagOf(blocks[i - 1]), TagOf(blocks[i]))).Append(ToPlainText(blocks[i]));
        return (ToPlainText(blocks[0]), body.ToString().Trim());
    }

    private static string TagOf(Match block) => block.Groups[1].Value;

    /// <summary>No empty line separates a heading or a question from its text, or the rows of a list or table.</summary>
    private static string GapBetween(string above, string tag) => tag is "li" or "tr" or "dd" || above == "h2" ? "\n" : "\n\n";

    private static string ToPlainText(Match block)
    {
        string markup = CellBorder().Replace(block.Groups[2].Value.ReplaceLineEndings(" "), " · ");
        string text = WebUtility.HtmlDecode(Tag().Replace(markup, "")).Trim(' ', '·');
        return TagOf(block) switch
        {
            "h2" => text.ToUpperInvariant(),
            "li" => "• " + text,
            _ => text,
        };
    }

    [GeneratedRegex("""<(h1|h2|p|li|tr|dt|dd)\b[^>]*>(?!<a href="#)(.*?)</\1>""", RegexOptions.Singleline)]
    private static partial Regex Block();

    [GeneratedRegex("</t[hd]>\\s*<t[hd]>")]
    private static partial Regex CellBorder();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();
}
