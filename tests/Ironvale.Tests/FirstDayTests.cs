/*
 * Plays a new player's first session, with building, upgrading, collecting, a crate and a
 * level-up, against the real server. Logging in again after a change and describing the state as
 * sorted strings shows whether the server has kept it.
 */
namespace Ironvale.Tests;

public sealed class FirstDayTests : WholeGameTest
{
    [Fact]
    public void A_player_builds_upgrades_collects_levels_up_and_opens_a_crate_and_finds_everything_again()
    {
        EnterBase();
        Finish(Place("BDef_MGTurret"));
        PlayerBuilding pump = Place("BBuild_OilProd");
        Finish(pump);
        Upgrade(Buildings.Single(static building => building.IsHQ()));
        Pass(TimeSpan.FromHours(3));
        // Three hours have passed for the server; the client still needs to run until the pump
        // holds enough to collect.
        RunUntil(() => !pump.IsBelowCollectionNotificationThreshold());
        long before = Oil;
        pump.CollectProduction(force: true);
        Assert.True(Oil > before);

        IRosterItem card = PlayerWallet.Get()!.GetCurrentRosterUnits().First(static unit => !unit.IsMaxLevel());
        string[] cards = DescribeCards();
        ServerInterface.OpenTimedCargo(PlayerWallet.Get()!.GetFreeCrate(queued: false)!);
        WaitForServer();
        EnterBaseAgain();
        // Compares only after the login, so the new cards come from the server.
        Assert.NotEqual(cards, DescribeCards());

        ServerInterface.GiveUnit(card.GetID(), 100);
        EnterBaseAgain();
        // Fetched again by name, since the login has loaded the roster anew.
        card = PlayerWallet.Get()!.GetRosterItemByName(card.GetSquadData().m_Name)!;
        card.LevelUp(canSpendHardCurrency: true);
        WaitForServer();
        Assert.Equal(2, card.GetLevel());

        string[] all = DescribeAll();
        EnterBaseAgain();
        Assert.Equal(all, DescribeAll());
        Assert.Contains("BBuild_HQ02 Completed", all);
    }

    private static string[] DescribeCards() =>
        [.. PlayerWallet.Get()!.GetUnitRoster().Values.Select(static card => $"{card.GetSquadData().m_FullName} {card.GetCount()}").Order()];

    /// <summary>
    /// Cards and buildings are sorted, so that a different loading order is not taken for a change.
    /// </summary>
    private static string[] DescribeAll() =>
    [
        .. DescribeCards(),
        .. Buildings.Select(static building => $"{building.GetData().m_FullName} {building.GetConstructionState()}").Order(),
        .. CurrencyManager.Instance.GetCurrencies().Select(static amount => $"{amount}"),
    ];

    private void Upgrade(PlayerBuilding building)
    {
        building.ConfirmUpgrade();
        // Waits for the upgrade to begin, because finishing makes sense only for a building under
        // construction.
        RunUntil(building.IsUnderConstruction);
        WaitForServer();
        Finish(building);
    }
}
