/*
 * Sends the requests for mail and news and passes each reply to MailManager or NewsManager. Both
 * fetches deliver two lists, and each list goes through Required before the manager sees it.
 */
namespace Ironvale.Game;

/// <summary>Mail and news.</summary>
public sealed partial class ServerInterface
{
    public static void GetMailAfterLogin() => Send<GetMailResponse<MailItem>>(Routes.MAIL_GET_MAILS, null, static reply =>
    {
        MailManager.Instance.OnGetMessages(Required(reply.mail_user), Required(reply.mail_global));
        return true;
    });

    public static void GetNewsAfterLogin(string languageTag) => Send<GetNewsResponse<NewsItem>>(
        Routes.NEWS_GET, BuildJson(new GetNewsRequest { lang_tag = languageTag }), static reply =>
        {
            NewsManager.Instance.OnGetMessages(Required(reply.featureNews), Required(reply.news));
            return true;
        });

    public static void SendConsumeMail(int id, string mailType) => Send<ConsumeMailResponse>(
        Routes.MAIL_CONSUME, BuildJson(new ConsumeMailRequest { id = id, messageType = mailType }), static reply =>
        {
            // The manager handles the consumed mail first; the totals in the same reply are booked
            // after that.
            MailManager.Instance.OnMailConsumed(reply);
            ConfirmBooking(reply.totals);
            return true;
        });
}
