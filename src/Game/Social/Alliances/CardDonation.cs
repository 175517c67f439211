namespace Ironvale.Game;

/// <summary>One card that the player gives. It is booked at once, and booked back if the server refuses it.</summary>
public sealed record CardDonation(long RequestID, string RequesterID, IRosterItem Card, int AmountDonated, int DonateTarget)
{
    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    public void Book()
    {
        Card.DonateCard();
        Wallet.AddDonation();
        Wallet.AddDonationsForRequest(RequestID, 1);
        AllianceDonationLimits limits = Wallet.DonationLimits!;
        Wallet.AwardXP(limits.GetRewardPlayerXP(Card.GetRarity()));
        CurrencyManager.Instance.AddCurrency(CurrencyType.Alliance, limits.GetRewardArdel(Card.GetRarity()), CurrencySource.none);
    }

    /// <summary>The count for the request comes with the response.</summary>
    public void Undo()
    {
        Card.AddCards(1, "donation_refused");
        Wallet.SetDonationTotal(Wallet.GetDonationTotal() - 1);
        AllianceDonationLimits limits = Wallet.DonationLimits!;
        Wallet.AwardXP(-limits.GetRewardPlayerXP(Card.GetRarity()));
        CurrencyManager.Instance.DeductCost(CurrencyType.Alliance, limits.GetRewardArdel(Card.GetRarity()), CurrencySource.none);
    }
}
