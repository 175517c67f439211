using System.Globalization;

namespace Ironvale.Game;

/// <summary>Events of alliances.</summary>
public sealed partial class BraskAnalyticsManager
{
    public AnalyticsPayload? CreateAllianceCreatedData(Faction faction, string name, int visibility, int language, int banner) => Build(() =>
        new AnalyticsPayload
        {
            ["used_diamonds"] = DBManager.Tables.GetAllianceCreateCost(),
            ["alliance_faction"] = faction.ToString(),
            ["alliance_name"] = name,
            ["alliance_privacy"] = visibility,
            ["alliance_language"] = language,
            ["alliance_flag"] = banner,
        }.With(DescribeRank(PlayerWallet.Rank.Leader)));

    public void AllianceCreatedAnalytics(AnalyticsPayload? payload) => Send("alliance_created", payload);

    public void AllianceJoinedAnalytics() =>
        Send("alliance_joined", static () => DescribeRank(PlayerWallet.Rank.Soldier).With(DescribeAlliance(rank: [])));

    public AnalyticsPayload? CreateAllianceLeftData(bool wasKicked) => Build(() => WithAlliance(new() { ["alliance_was_kicked"] = wasKicked }));

    public void AllianceLeftAnalytics(AnalyticsPayload? payload) => Send("alliance_left", payload);

    public void AlliancePurchaseAnalytics(int productID) => Send("alliance_item_purchased", () => WithAlliance(new() { ["product_id"] = productID }));

    public void AllianceFactionChangedAnalytics() => Send("alliance_faction_changed", static () => WithAlliance([]));

    /// <summary>Describes the alliance, which the log fetches anew before the server has answered.</summary>
    public AnalyticsPayload? CreateDonationRequestData(SquadData card) => Build(() => WithAlliance(new()
    {
        ["card_name"] = card.m_FullName,
        ["card_rarity"] = card.m_Rarity,
        ["card_level"] = card.m_Level,
        ["card_tokens_balance"] = Wallet.GetRosterItem(card.m_CoreID)?.GetCount(),
        ["card_rank"] = Wallet.GetRosterItem(card.m_CoreID)?.GetRank(),
    }));

    public void AllianceDonationRequestAnalytics(AnalyticsPayload? payload) => Send("alliance_donation_request", payload);

    public void AllianceDonationGivenAnalytics(CardDonation donation) => Send("alliance_donation_given", () =>
    {
        Rarity rarity = donation.Card.GetRarity();
        return WithAlliance(new()
        {
            ["card_name"] = donation.Card.GetSquadData().m_FullName,
            ["card_rarity"] = rarity,
            ["donatee_user_id"] = donation.RequesterID,
            ["donated_token_amount"] = donation.AmountDonated,
            ["donator_token_balance"] = donation.Card.GetCount(),
            ["donator_alliance_currency_earned"] = rarity == Rarity.Legendary ? null : Wallet.DonationLimits?.GetRewardArdel(rarity),
            ["donation_filled"] = donation.AmountDonated >= donation.DonateTarget,
        });
    });

    private static AnalyticsPayload WithAlliance(AnalyticsPayload payload) => payload.With(
        DescribeAlliance(Wallet.GetAllianceMember(Wallet.GetUserID()) is { } member ? DescribeRank((PlayerWallet.Rank)member.rank) : []));

    private static AnalyticsPayload DescribeAlliance(AnalyticsPayload rank) => Wallet.GetAllianceInfo() is not { } alliance ? [] : new AnalyticsPayload
    {
        ["alliance_id"] = Wallet.GetPlayerAlliance(),
        ["alliance_privacy"] = alliance.visible,
        ["alliance_flag"] = alliance.banner,
        ["alliance_language"] = alliance.language,
        ["alliance_tag"] = Wallet.GetPlayerAlliance().ToString(CultureInfo.InvariantCulture),
        ["alliance_name"] = alliance.name,
    }.With(rank).With(new() { ["alliance_members"] = Wallet.GetAllianceMembers()?.Length });

    private static AnalyticsPayload DescribeRank(PlayerWallet.Rank rank) => new() { ["alliance_rank"] = (int)rank, ["alliance_user_rank"] = rank.ToString() };
}
