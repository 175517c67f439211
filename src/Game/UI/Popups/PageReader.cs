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
        if (page.NetworkError || page.HttpError || TextBlock().Matches(page.Text).Select(ToPlainText).ToArray() is not [var title, .. var body])
            yield break;
        LocUtil.AssignText(m_Title, title);
        LocUtil.AssignText(m_Body, string.Join("\n\n", body));
    }

    private static string ToPlainText(Match block) => WebUtility.HtmlDecode(block.Groups[2].Value.ReplaceLineEndings(" "));

    [GeneratedRegex("<(h1|p)>(.*?)</\\1>", RegexOptions.Singleline)]
    private static partial Regex TextBlock();
}
