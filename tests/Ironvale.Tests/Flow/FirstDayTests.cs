/*
 * Takes a new player through building, an upgrade, production, a crate and a level-up, and logs in
 * again to see what the server has kept. One description of cards, items, buildings and currencies
 * serves both ways: it must differ after the crate and be identical after the last login.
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
        RunUntil(() => !pump.IsBelowCollectionNotificationThreshold());
        long before = Oil;
        pump.CollectProduction(force: true);
        Assert.True(Oil > before);

        IRosterItem card = PlayerWallet.Get()!.GetCurrentRosterUnits().First(static unit => !unit.IsMaxLevel());
        // Taken after the pump has been collected, so that the crate accounts for the difference
        // found below.
        string[] all = DescribeAll();
        ServerInterface.OpenTimedCargo(PlayerWallet.Get()!.GetFreeCrate(queued: false)!);
        WaitForServer();
        EnterBaseAgain();
        // The contents are random: cards, items or currency.
        Assert.NotEqual(all, DescribeAll());

        ServerInterface.GiveUnit(card.GetID(), 100);
        EnterBaseAgain();
        card = PlayerWallet.Get()!.GetRosterItemByName(card.GetSquadData().m_Name)!;
        card.LevelUp(canSpendHardCurrency: true);
        WaitForServer();
        Assert.Equal(2, card.GetLevel());

        // Described anew, as the level-up has used up cards and currency since the first
        // description.
        all = DescribeAll();
        EnterBaseAgain();
        Assert.Equal(all, DescribeAll());
        Assert.Contains("BBuild_HQ02 Completed", all);
    }

    /// <summary>
    /// Items are listed from the whole table, so one the player lacks appears with its amount, and
    /// gaining it changes a line instead of adding one.
    /// </summary>
    private static string[] DescribeAll() =>
    [
        .. PlayerWallet.Get()!.GetUnitRoster().Values.Select(static card => $"{card.GetSquadData().m_FullName} {card.GetCount()}").Order(),
        .. DBManager.Tables.Items.GetValues().Select(static item => $"{item.ID} {PlayerWallet.Get()!.GetItems().Quanitity(item)}"),
        .. Buildings.Select(static building => $"{building.GetData().m_FullName} {building.GetConstructionState()}").Order(),
        .. CurrencyManager.Instance.GetCurrencies().Select(static amount => $"{amount}"),
    ];

    private void Upgrade(PlayerBuilding building)
    {
        building.ConfirmUpgrade();
        RunUntil(building.IsUnderConstruction);
        // The server has to know of the upgrade before it is finished.
        WaitForServer();
        Finish(building);
    }
}
