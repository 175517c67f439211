using System.Collections;

namespace Ironvale.Game.UI;

/// <summary>Opens one of the server's pages in the player's language: in the browser and, since a computer may have none, inside the game.</summary>
public sealed class PageReader : Behaviour
{
    [Authored] private Text? m_Title;
    [Authored] private Text? m_Body;

    public void Show(string address)
    {
        address += "?language=" + LocUtil.GetCurrentLanguageCode();
        App.OpenUrl(address);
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
        if (page.NetworkError || page.HttpError || PageText.Parse(page.Text) is not var (title, body))
            yield break;
        LocUtil.AssignText(m_Title, title);
        LocUtil.AssignText(m_Body, body);
        m_Body?.Object.GetAbove<ScrollView>()?.Position = Vector2.UnitY;
    }
}
