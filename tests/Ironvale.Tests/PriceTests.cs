/*
 * Spends all metal on a heal, checks that not even 1 can be spent before the server answers, and
 * expects the full amount back once it has charged nothing.
 */
namespace Ironvale.Tests;

public sealed class PriceTests : OnlineTest
{
    [Fact]
    public void Nothing_is_spent_twice_while_the_server_has_not_answered()
    {
        LogIn();
        CurrencyManager wallet = CurrencyManager.Instance;
        long metal = wallet.GetAmountOf(CurrencyType.Metal);
        RosterUnit card = PlayerWallet.Get()!.GetUnitRoster().Values.First();

        ServerInterface.StartHeal(card, (int)metal);
        Assert.False(wallet.CanAffordCost(CurrencyType.Metal, 1));
        WaitForServer();
        Assert.True(wallet.CanAffordCost(CurrencyType.Metal, metal), "A dry card costs nothing");
    }
}
