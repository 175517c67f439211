/*
 * Holds the mail of the logged-in player between Initialize and CleanUp. Fetched mail enters
 * through OnGetMessages and live mail through the registered handlers; both end in
 * OnMailReceivedHandler, which caches it and raises OnMailReceived. ConsumeMail credits the
 * currencies and asks the server to pay the rest, and OnMailConsumed removes the mail, hands out
 * the gifts and raises MailConsumedCallback. A return to the login mode cleans everything up, so
 * Initialize has to run again after it.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The player's mailbox: fetches it at login, adds mail that arrives later, and turns a collected mail into rewards.</summary>
public sealed class MailManager
{
    private const string PERSONAL = "mail_user";
    private const string GLOBAL = "mail_global";
    private const string SOURCE = "mail";

    private static readonly string[] s_MailTypes = [PERSONAL, GLOBAL];

    private readonly List<MailItem> m_CachedMessages = [];
    /// <summary>
    /// Ids of mails whose collection has been requested. They stay after the mail is gone, so a
    /// mail that a later fetch delivers again can't be credited twice before the next CleanUp.
    /// </summary>
    private readonly HashSet<int> m_Consumed = [];

    static MailManager() => Host.OnReset(static () =>
    {
        Instance = new MailManager();
        OnMailReceived = null;
        MailConsumedCallback = null;
    });

    public static event Action<MailItem>? OnMailReceived;

    /// <summary>Raised with the id of a mail that the server has paid.</summary>
    public static event Action<int>? MailConsumedCallback;

    public static MailManager Instance { get; private set; } = new();

    public int Count => m_CachedMessages.Count;

    public void Initialize()
    {
        // Removes earlier subscriptions first; otherwise a second Initialize would fetch the mail
        // twice after each reconnection.
        CleanUp();
        GameFlowManager.OnGameModeChanged += OnGameModeChanged;
        PubNubManager.OnReconnected += ServerInterface.GetMailAfterLogin;
        foreach (string type in s_MailTypes)
            PubNubManager.Instance.RegisterHandler<MailItem>(type, OnMailReceivedHandler);
        // Requested after the handlers are in place, so mail that arrives during the fetch is
        // received too. If both deliver the same mail, its MailID keeps it single.
        ServerInterface.GetMailAfterLogin();
    }

    public void CleanUp()
    {
        m_CachedMessages.Clear();
        m_Consumed.Clear();
        foreach (string type in s_MailTypes)
            PubNubManager.Instance.DeregisterHandler(type);
        GameFlowManager.OnGameModeChanged -= OnGameModeChanged;
        PubNubManager.OnReconnected -= ServerInterface.GetMailAfterLogin;
    }

    /// <summary>The newest mail comes first.</summary>
    public List<MailItem> GetSortedCachedMessages() => [.. m_CachedMessages.OrderByDescending(static mail => mail.Timestamp)];

    public void OnGetMessages(MailItem[] toUser, MailItem[] toAll)
    {
        Receive(toUser, PERSONAL);
        Receive(toAll, GLOBAL);
    }

    /// <summary>A mail that is already known is replaced, so that it is never listed twice.</summary>
    public void OnMailReceivedHandler(MailItem mail, DateTime time)
    {
        mail.Timestamp = time;
        m_CachedMessages.RemoveAll(known => known.MailID == mail.MailID);
        m_CachedMessages.Add(mail);
        // Raised last, so that listeners already find the mail in the list. Replaced mails raise
        // it as well.
        OnMailReceived?.Invoke(mail);
    }

    /// <summary>Currencies are credited at once, everything else with the response.</summary>
    public void ConsumeMail(MailItem mail)
    {
        // The order matters: an unknown mail is turned away before its id could be marked as
        // consumed.
        if (!m_CachedMessages.Exists(known => known.MailID == mail.MailID) || !m_Consumed.Add(mail.MailID))
            return;
        // The position in the array is the currency: [0, 500] credits 500 of the CurrencyType with
        // value 1 and skips the zero. Positions beyond EventCurrency05 are ignored, and mail
        // without contents credits nothing.
        foreach ((int index, long amount) in (mail.Contents?.cur ?? []).Index())
        {
            if (amount > 0 && index <= (int)CurrencyType.EventCurrency05)
                Credit((CurrencyType)index, amount);
        }

        ServerInterface.SendConsumeMail(mail.MailID, mail.MailType);
    }

    public void OnMailConsumed(ConsumeMailResponse reply)
    {
        m_CachedMessages.RemoveAll(mail => mail.MailID == reply.id);
        // The units count only if itemsAndCards is null; an empty itemsAndCards still takes
        // precedence.
        foreach (MailInfo gift in reply.itemsAndCards ?? reply.units ?? [])
            AddToWallet(gift);

        CargoOpenedResult[] crates = [.. reply.cargo_item?.OfType<CargoOpenedResult>() ?? []];
        (CurrencyType Type, int Amount)?[] pouches = [.. crates.Select(static crate => CargoRanges.GetPouchContent(crate.cargoCoreID))];
        // A null marks a crate without pouch content. One such crate sends all of them through the
        // crate sequence, so a pouch next to a real crate is shown there too. Without any crates,
        // the other branch runs over an empty array and does nothing.
        if (pouches.Contains(null))
            Array.ForEach(crates, ShowCrate);
        else
            Array.ForEach(pouches, static pouch => Fly(pouch!.Value.Type));
        // Comes after the removal and the gifts, so listeners see the mailbox and wallet already
        // updated.
        MailConsumedCallback?.Invoke(reply.id);
    }

    private static void Fly(CurrencyType currency)
    {
        // The animation is optional: without the LoginRewardScreen it is left out, and Credit
        // still adds the currency.
        if (LoginRewardScreen.Get()?.Transform is RectTransform screen)
        {
            WorldUINotificationManager.Get()?.SpawnCurrencyExplosion(
                screen, currency, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, null, ScreenDepth.Top);
        }
    }

    private static void Credit(CurrencyType currency, long amount)
    {
        Fly(currency);
        CurrencyManager.Instance.AddCurrency(currency, amount, CurrencySource.mail);
    }

    private static void AddToWallet(MailInfo gift)
    {
        if (gift.CoreID is not { Length: > 0 } id)
            return;
        // Cards are looked up before items, so an id known to both is added as a card. An id known
        // to neither adds nothing.
        if (CardDB.GetCardDataByName(id) != null)
            PlayerWallet.AddCardToWallet(id, gift.Amount, SOURCE);
        else if (ItemDB.Contains(id))
            PlayerWallet.Get()!.GetItems().Add(id, gift.Amount, SOURCE);
    }

    private static void ShowCrate(CargoOpenedResult crate)
    {
        CargoManager.SetCurrencies(crate, SOURCE);
        CargoManager.StartCargoSequence(SOURCE, crate);
    }

    private void Receive(MailItem[] mails, string type)
    {
        foreach (MailItem mail in mails)
        {
            // Set before the mail is cached, because ConsumeMail later sends this type to the
            // server along with the id.
            mail.MailType = type;
            OnMailReceivedHandler(mail, ServerTime.TimestampToDateTime(mail.SentTime));
        }
    }

    private void OnGameModeChanged(GameMode mode)
    {
        if (mode == GameMode.Login)
            CleanUp();
    }
}
