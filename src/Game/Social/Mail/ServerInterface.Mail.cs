namespace Ironvale.Game;

/// <summary>Mail and news.</summary>
public sealed partial class ServerInterface
{
    public static void GetMailAfterLogin() => Send<GetMailResponse>(Routes.MAIL_GET_MAILS, null, static reply =>
    {
        MailManager.Instance.OnGetMessages(Required(reply.mail_user), Required(reply.mail_global));
        return true;
    });

    public static void GetNewsAfterLogin(string languageTag) => Send<GetNewsResponse>(
        Routes.NEWS_GET, Body(("lang_tag", languageTag)), static reply =>
        {
            NewsManager.Instance.OnGetMessages(Required(reply.featureNews), Required(reply.news));
            return true;
        });

    public static void SendConsumeMail(int id, string mailType) => Send<ConsumeMailResponse>(
        Routes.MAIL_CONSUME, Body(("id", id), ("messageType", mailType)), static reply =>
        {
            if (reply.cargo_item is null or [])
                ConfirmBooking(reply.totals);
            MailManager.Instance.OnMailConsumed(reply);
            return true;
        });

    private static T Required<T>(T? part)
        where T : class =>
        part ?? throw new InvalidOperationException($"The response lacks its {typeof(T).Name}");

    public class GetMailResponse : BaseServerResponse
    {
        public MailItem[]? mail_user;
        public MailItem[]? mail_global;
    }

    public class GetNewsResponse : BaseServerResponse
    {
        public NewsItem[]? featureNews;
        public NewsItem[]? news;
    }

    public class ConsumeMailResponse : BaseServerResponse
    {
        public int id;
        public string? messageType;
        public int category;

        /// <summary>What the mail contained.</summary>
        public long[]? cur;

        /// <summary>The wallet afterwards.</summary>
        public long[]? totals;
        public string? storeItemID;
        public MailInfo[]? units;
        public MailInfo[]? itemsAndCards;
        public LootCargo.CargoOpenedResult[]? cargo_item;
    }

    /// <summary>A mail's attachments.</summary>
    public class MailContents
    {
        public string[]? cargo_item;
        public string? storeItemID;
        public MailInfo[]? itemsAndCards;
        public long[]? cur;
    }

    /// <summary>A card or an item that a mail grants.</summary>
    public class MailInfo
    {
        public int Level;
        public int Amount;
        public int charges;
        public int rank;
        public int injuredTime;
        public string? Rarity;
        public string? CoreID;
    }
}
