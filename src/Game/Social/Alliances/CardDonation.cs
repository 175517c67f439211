namespace Ironvale.Game;

/// <summary>
/// One card that the player gives. It is booked at once, and booked back if the server refuses it. Only the XP waits for the response,
/// because a level that it brings could not be taken back.
/// </summary>
public sealed record CardDonation(long RequestID, string RequesterID, IRosterItem Card, int AmountDonated, int DonateTarget)
{
    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    /// <summary>The player may go over to the other faction, and its tier, before the response arrives.</summary>
    private (int XP, Faction Faction) Reward { get; } = (Wallet.DonationLimits?.GetRewardPlayerXP(Card.GetRarity()) ?? 0, Wallet.GetPlayerFaction());

    public void Book()
    {
        Card.DonateCard();
        Wallet.AddDonation();
        Wallet.AddDonationsForRequest(RequestID, 1);
        CurrencyManager.Instance.AddCurrency(CurrencyType.Alliance, Wallet.DonationLimits!.GetRewardArdel(Card.GetRarity()), CurrencySource.none);
    }

    public void Confirm()
    {
        Wallet.AwardXP(Reward.XP, Reward.Faction);
        UI.NonCombatHud.Get()?.UnitXPGain += Reward.XP;
    }

    /// <summary>The count for the request and the tokens come with the response.</summary>
    public void Undo()
    {
        Card.AddCards(1, "donation_refused");
        Wallet.SetDonationTotal(Wallet.GetDonationTotal() - 1);
    }
}
