namespace Ironvale.Game;

/// <summary>One entry of the mail list.</summary>
public sealed record MailScrollData(MailItem mailData, Action<MailScrollData> onClickedCallback) : ScrollBox2DataSource
{
    public Type ListItemType => typeof(MailPanel);
}
