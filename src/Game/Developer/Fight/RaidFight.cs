namespace Ironvale.Game.Developer;

/// <summary>Translates between the server's raids and a <see cref="Fight"/>.</summary>
public static class RaidFight
{
    public static FightOptions ToOptions(RaidOrder order) => new()
    {
        Site = order.Site,
        AttackerName = order.AttackerName,
        Squad = order.Squad,
        Spells = order.Spells,
        Landings = order.Landings,
        Seed = order.Seed,
        Auto = true,
    };

    /// <summary>Call it when the fight is over, before its scene is left.</summary>
    public static RaidOutcome ReadOutcome() => new()
    {
        Stars = BattleStats.StarsEarned,
        Destroyed = BattleStats.GetDestroyedBuildings(),
        Deployed = BattleStats.GetUsedCards(),
        Injured = [.. BattleStats.GetKilledUnits()],
        Metal = ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.MetalStor),
        Oil = ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.OilStor),
        Gold = ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.IntelStor),
        Version = ReplayDownloader.Version,
    };
}
