/*
 * Supplies the events that come without the player's doing, such as reports, finished jobs, a new
 * day or a silent server. Some put a screen or crate straight into the game, others act on the
 * host, its clock or the account. Stall lasts beyond its own step, until Respond, a skip of time
 * or Tester.Leave ends it.
 */
using Ironvale.Game.UI;

namespace Ironvale.Bench.Play;

/// <summary>What happens to the player by itself.</summary>
internal static class Surprises
{
    public static Step RaidReport { get; } = new(static tester => tester.Host.EndRaids());

    public static Step OpenCrate { get; } = new(static _ =>
        CargoManager.StartCargoSequence("mission", new CargoOpenedResult { cargoCoreID = "Silver", dropTableResult = new DropTableResult { items = [] } }));

    /// <summary>
    /// One second is added so that the skip goes past the end of the job: 60 seconds of
    /// construction skip 61.
    /// </summary>
    public static Step JobEnds { get; } = new(static tester => Pass(tester, TimeSpan.FromSeconds(Job!.GetConstructionTime() + 1)), static () => Job != null);

    public static Step Celebration { get; } = new(static _ =>
        ScreenManager.Get().EnqueueScreen(
            ScreenType.HQUpgrade, new HQUpgradeScreenData(BaseSteps.Buildings.Find(static building => building.IsHQ())!, UpgradeComplete: true)),
        static () => GameFlowManager.GetMode() == GameMode.Base);

    public static Step NewTier { get; } = new(static _ =>
    {
        PlayerPreferences.UnlockedTier = 2;
        ScreenManager.Get().EnqueueScreen(ScreenType.PlayerProgression, new PlayerProgressionPopupData(ProgressionType.TierUp));
    },
    static () => !GameFlowManager.InBattle());

    /// <summary>
    /// At 09:00 this skips 15 hours, and at exactly midnight a whole day.
    /// </summary>
    public static Step Midnight { get; } = new(static tester => Pass(tester, tester.Host.Now.Date.AddDays(1) - tester.Host.Now));

    public static Step Stall { get; } = new(static tester => tester.Host.IsStalled = true);

    public static Step Respond { get; } = new(static tester => tester.Host.IsStalled = false);

    public static Step Restart { get; } = new(static tester => tester.Restart());

    /// <summary>Takes all Oil, Intel and Metal.</summary>
    public static Step Poor { get; } = new(static tester => tester.Change(AccountChanges.Impoverish));

    private static PlayerBuilding? Job => PlayerBaseConstructionManager.GetConstructionOrUpgradeUnderway();

    public static Step Wait(double seconds) => new(tester => tester.Controls.Idle(seconds));

    /// <summary>Requests under way would time out.</summary>
    private static void Pass(Tester tester, TimeSpan time)
    {
        // The order counts: the server answers again, one second lets waiting requests finish, and
        // only then does the clock jump.
        tester.Host.IsStalled = false;
        tester.Controls.Idle(1);
        tester.Controls.Skip(time);
    }
}
