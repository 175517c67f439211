/*
 * Shows one card request and lets the player give to it. Populate stores the request, and Refresh
 * derives the row's visibility, mask and button from TakesMore and CanGive. OnDonate raises the
 * count at once, books the gift through CardDonation and sends it, and UpdateDonationRequest later
 * takes over the server's count. After the last possible gift, m_Closing keeps the row on screen
 * until EachFrame animates it away.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A member's request for cards, with its progress and the button to give one.</summary>
public sealed class AllianceLogDonationRequest : AllianceLogItem
{
    /// <summary>Seconds that the row stays after the player's last possible donation.</summary>
    private const float CLOSING_DELAY = 2;

    [Authored] private Image m_Portrait = null!;
    [Authored] private CardRarity m_RarityFrame = null!;
    [Authored] private Text m_CardName = null!;
    [Authored] private ProgressBar m_Progress = null!;
    [Authored] private Text m_ProgressText = null!;
    [Authored] private Text m_CardsOwnedText = null!;
    [Authored] private Button m_DonateButton = null!;

    /// <summary>Covers the row and explains why the player can't give.</summary>
    [Authored] private SceneObject m_Mask = null!;
    private string m_UserID = "";
    private long m_RequestID;
    private int m_UnitID;
    private IRosterItem? m_PlayersCard;
    private int m_ProgressAmount;
    private int m_ProgressTarget;
    private Rarity m_Rarity;
    private bool m_Closing;
    private float m_ClosingTimer;

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    private bool IsOwn => m_UserID == Wallet.GetUserID();

    /// <summary>
    /// Asks the wallet anew each time, so the result can change as soon as a gift to any request is
    /// booked.
    /// </summary>
    private bool TakesMore => m_ProgressAmount < m_ProgressTarget && Wallet.CanDonateToRequest(m_RequestID, m_Rarity);

    private bool CanGive => !IsOwn && m_PlayersCard?.GetCount() > 0;

    public string GetUserID() => m_UserID;

    public long GetRequestID() => m_RequestID;

    public int GetUnitID() => m_UnitID;

    public int GetAmountDonated() => m_ProgressAmount;

    public int GetDonateTarget() => m_ProgressTarget;

    public void Populate(string userID, string cardName, int donated, int target, long requestID)
    {
        m_UserID = userID;
        m_RequestID = requestID;
        m_ProgressAmount = donated;
        m_ProgressTarget = target;
        m_UnitID = CardNames.NameLevelToID(cardName, 1);
        m_PlayersCard = Wallet.GetRosterItemByName(cardName);
        SquadData? card = CardDB.Get<SquadData>(m_UnitID);
        // A card that CardDB doesn't know counts as Common, and this rarity also goes into the
        // wallet's check in TakesMore.
        m_Rarity = card?.m_Rarity ?? Rarity.Common;
        m_Portrait.Sprite = SpriteLoader.GetImage(NameId.Of(cardName));
        m_RarityFrame.Show(m_Rarity);
        m_CardName.Value = card?.GetTextName() ?? cardName;
        Refresh();
    }

    /// <summary>Ignores a status from before a gift that is still on its way to the server.</summary>
    public void UpdateDonationRequest(DonationStatus status)
    {
        // After a gift raises 4 to 5, a status of 4 is dropped while the donation is pending. Once
        // nothing is pending the lower count is accepted, which also corrects the row after a
        // refused gift.
        if (status.received < m_ProgressAmount && GameClientRPC.Instance!.IsPending(Routes.ALLIANCE_DONATE))
            return;
        m_ProgressAmount = Math.Min(status.received, m_ProgressTarget);
        Refresh();
    }

    public void Refresh()
    {
        // While closing, TakesMore is already false and would hide the row before its delay and
        // animation.
        if (!m_Closing)
            Object.Active = TakesMore;
        // The cast keeps the fraction: 3 of 10 gives 0.3, where integer division would give 0.
        m_Progress.Value = (float)m_ProgressAmount / m_ProgressTarget;
        m_ProgressText.Value = UI.Util.ShareToString(m_ProgressAmount, m_ProgressTarget);
        (int owned, int goal) = m_PlayersCard?.GetCount() > 0 ? (m_PlayersCard.GetCount(), m_PlayersCard.GetTNL()) : (0, 0);
        m_CardsOwnedText.Value = LocUtil.Localize("Text_Alliance_Owned", owned, goal);
        m_Mask.Active = !CanGive;
        m_DonateButton.Object.Active = CanGive && TakesMore;
    }

    public void OnDonate()
    {
        if (!TakesMore || !CanGive)
            return;
        if (Wallet.GetAllianceFaction() is var faction && faction != Wallet.GetPlayerFaction())
        {
            Tips.Explain("DONATION_WRONG_FACTION_", m_DonateButton.Rect, "Text_Tip_Alliance_WrongFactionDonate", AllianceTexts.GetFaction(faction));
            return;
        }

        // The increment comes before the value is passed, so at 4 of 10 the donation carries 5,
        // the count including this card.
        var donation = new CardDonation(m_RequestID, GetUserID(), m_PlayersCard!, ++m_ProgressAmount, m_ProgressTarget);
        donation.Book();
        ServerInterface.Donate(donation);
        WorldUINotificationManager.Get()?.SpawnCurrencyExplosion(
            m_DonateButton.Rect, CurrencyType.Alliance, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, null, ScreenDepth.Top);
        // Must follow Book, which changes the wallet counts that TakesMore reads, and precede
        // RefreshRequests, so that a refresh of this row leaves it visible.
        m_Closing = !TakesMore;
        ServerInterface.GetAchievementList();

        // A gift also counts towards the day's limit, and uses up copies that others may have asked for.
        Object.GetAbove<AllianceLogPanel>()!.RefreshRequests();
    }

    /// <summary>
    /// Covers the two reasons why CanGive is false. The player's own request is named first, even
    /// if they have no copies either.
    /// </summary>
    public void OnDisabledItemClicked() => Tips.Explain(
        IsOwn ? "DONATION_REQUEST_OWN_REQUEST_" : "DONATION_REQUEST_NO_CARDS_",
        (RectTransform)Transform,
        IsOwn ? "Text_Tip_Alliance_OwnRequest" : "Text_Tip_Alliance_InsufficientCards",
        m_CardName.Value);

    public void OnInfoClicked() => Tips.Explain("DONATION_INFO_", (RectTransform)Transform, "Text_TIP_Alliance_DonationInfo");

    protected override void EachFrame()
    {
        // The timer advances only while closing, because the first test ends the condition
        // otherwise. With steps of 0.5 it returns at 2.0 and starts the animation at 2.5.
        if (!m_Closing || (m_ClosingTimer += Time.Step) <= CLOSING_DELAY)
            return;
        m_Closing = false;
        UIZoopAnimation.StartZoop(Object, false);
    }
}
