/*
 * Fetches a page and shows its h1, h2 and p blocks as plain text: the first becomes the title,
 * whatever its tag, and the rest the body. Show puts the address in the body first, and only a
 * successful Load replaces it.
 */
using System.Collections;
using System.Net;
using System.Text.RegularExpressions;

namespace Ironvale.Game.UI;

/// <summary>Shows the text of one of the server's pages inside the game, since a computer may have no browser.</summary>
public sealed partial class PageReader : Behaviour
{
    [Authored] private Text? m_Title;
    [Authored] private Text? m_Body;

    public void Show(string address)
    {
        Object.Active = true;
        LocUtil.AssignText(m_Title, "");
        LocUtil.AssignText(m_Body, address);
        Run(Load(address));
    }

    public void Hide() => Object.Active = false;

    protected override void EachFrame()
    {
        if (Keys.ConsumeBack())
            Hide();
    }

    private IEnumerator Load(string address)
    {
        WebTransfer page = WebTransfer.Get(address).Send();
        yield return Wait.Until(() => page.Done);
        // A page without any matching block ends here too, which leaves the address readable in
        // the body.
        if (page.NetworkError || page.HttpError || TextBlock().Matches(page.Text).Select(ToPlainText).ToArray() is not [var title, .. var body])
            yield break;
        LocUtil.AssignText(m_Title, title.TrimEnd());
        LocUtil.AssignText(m_Body, string.Concat(body).TrimEnd());
    }

    /// <summary>A subheading is written in capitals, directly above its paragraph.</summary>
    private static string ToPlainText(Match block)
    {
        string text = WebUtility.HtmlDecode(block.Groups[2].Value.ReplaceLineEndings(" "));
        return block.Groups[1].Value == "h2" ? text.ToUpperInvariant() + "\n" : text + "\n\n";
    }

    /// <summary>
    /// Tags with attributes don't match. Singleline lets a block span several lines, and the lazy
    /// group ends it at its first closing tag.
    /// </summary>
    [GeneratedRegex("<(h1|h2|p)>(.*?)</\\1>", RegexOptions.Singleline)]
    private static partial Regex TextBlock();
}
