/*
 * Shows one mail as a list row and reports clicks through the callback in its MailScrollData.
 * Setup and Populate store what to show, and Refresh redraws from that. MailScreen repeats Refresh
 * on the visible rows whenever the list or the selection changes.
 */
namespace Ironvale.Game;

/// <summary>A row of the mail list: title, the beginning of the text, and age.</summary>
public sealed class MailPanel : Behaviour, ScrollBox2ListItem<MailScrollData>
{
    private MailScrollData? m_Data;
    private MailItem? m_Mail;

    [Authored] public Text? TitleText { get; private set; }
    [Authored] public Text? MessageText { get; private set; }
    [Authored] public Text? TimeText { get; private set; }

    /// <summary>Shown while this mail is being read.</summary>
    [Authored] public SceneObject? Highlight { get; private set; }

    public void Setup(MailScrollData data)
    {
        m_Data = data;
        Populate(data.mailData);
    }

    public void Populate(MailItem mail)
    {
        m_Mail = mail;
        Refresh();
    }

    public void Refresh()
    {
        if (m_Mail == null)
            return;
        LocUtil.AssignText(TitleText, m_Mail.Title);
        LocUtil.AssignText(MessageText, m_Mail.Description);
        LocUtil.AssignText(TimeText, UI.Util.AgeToString(m_Mail.Timestamp));
        // With no screen above or no mail selected, the left side is null, which equals no ID, so
        // the highlight goes off.
        Highlight!.Active = Object.GetAbove<MailScreen>()?.SelectedItem?.mailData.MailID == m_Mail.MailID;
    }

    public void OnClicked() => m_Data?.onClickedCallback(m_Data);
}
