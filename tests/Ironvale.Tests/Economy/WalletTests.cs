/*
 * Checks that a booking made by the client stays visible while the response to an earlier request
 * is still to come. Prepare sets up what the booking needs and returns the booking itself as an
 * action. The test then sends an unrelated request, books without waiting, and compares the
 * balances at each poll until the connection has gone quiet. Entering the base again must show the
 * same balances.
 */
using Ironvale.Server;

namespace Ironvale.Tests;

/// <summary>Balances while responses are on their way.</summary>
public sealed class WalletTests : WholeGameTest
{
    private const string MISSION = "Mission_WinAny";

    public enum Booking
    {
        Upgrade,
        FinishNow,
        Collection,
        BattleCargo,
        Mission,
    }

    private static CurrencyManager Wallet => CurrencyManager.Instance;

    private static PlayerBuilding Headquarters => Buildings.Single(static building => building.IsHQ());

    [Theory]
    [InlineData(Booking.Upgrade)]
    [InlineData(Booking.FinishNow)]
    [InlineData(Booking.Collection)]
    [InlineData(Booking.BattleCargo)]
    [InlineData(Booking.Mission)]
    public void The_response_to_an_earlier_request_leaves_a_booking_alone(Booking booking)
    {
        EnterBase();
        Give(nameof(CurrencyType.HardCurrency), 1000);
        Action book = Prepare(booking);
        long[] before = Wallet.GetCurrencies();

        // Nothing waits for this request, so its response can arrive after the booking with
        // balances that don't yet include it.
        ServerInterface.GiveCard(nameof(CurrencyType.Unit), (int)Wallet.GetAmountOf(CurrencyType.Unit), 1);
        book();
        long[] booked = Wallet.GetCurrencies();
        Assert.NotEqual(before, booked);

        // Counts polls in a row without traffic and starts again at 0 when the connection is busy.
        // The sixth quiet poll ends the wait.
        int quiet = 0;
        RunUntil(() =>
        {
            Assert.Equal(booked, Wallet.GetCurrencies());
            return (quiet = GameClientRPC.Instance!.IsBusy ? 0 : quiet + 1) > 5;
        });
        EnterBaseAgain();
        Assert.Equal(booked, Wallet.GetCurrencies());
    }

    /// <summary>
    /// The setup runs right here, so that the balances noted afterwards differ from the booked ones
    /// only through the returned action.
    /// </summary>
    private Action Prepare(Booking booking)
    {
        switch (booking)
        {
            case Booking.Upgrade:
                return Headquarters.ConfirmUpgrade;
            case Booking.FinishNow:
                PlayerBuilding turret = Place("BDef_MGTurret");
                return () => Assert.True(turret.DoInstantCompletion());
            case Booking.Collection:
                PlayerBuilding pump = Place("BBuild_OilProd");
                Finish(pump);
                PassOnline(TimeSpan.FromHours(2));
                return () => pump.CollectProduction(force: true);
            case Booking.BattleCargo:
                ServerInterface.DevEmptyBattleCargo();
                BattleCargoManager.Instance!.Refresh();
                WaitForServer();
                return static () => Assert.True(BattleCargoManager.Instance!.PurchaseReset());
            default:
                ChangePlayer(static player => player.Belongings.Missions.Missions[MISSION] = new TaskProgress { Count = 99 });
                MissionManager.Get()!.UpdateFromServer();
                WaitForServer();
                return static () => MissionManager.Get()!.ClaimAchievable(MISSION);
        }
    }
}
