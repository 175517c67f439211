namespace Ironvale.Game;

/// <summary>Sums up the battles since the last report.</summary>
/// <param name="lastSeen">The id of the last reported battle.</param>
internal sealed class AttackTally(int lastSeen)
{
    /// <summary>The id up to which battles count as reported. Lost attacks and invasions beyond it are read again.</summary>
    public int Shown { get; private set; } = lastSeen;

    public int TrophyGain { get; private set; }

    public int InvasionTrophyLoss { get; private set; }

    public int Battles { get; private set; }

    /// <summary>The player's own. An attack lists the opponent's, whose ids may be the same.</summary>
    public List<int> DestroyedBuildings { get; } = [];

    public void Add(int id, ActivityLogScreen.BattleData battle, PlayerAttackedData report)
    {
        int trophies = battle.GetDeltaTrophies();
        switch (battle.GetActivityType())
        {
            case ActivityLogScreen.ActivityType.InvasionDetected:
                InvasionTrophyLoss += trophies;
                break;
            case ActivityLogScreen.ActivityType.PVEVictory or ActivityLogScreen.ActivityType.PVPVictory:
                Shown = Math.Max(Shown, id);
                TrophyGain += trophies;
                break;
            case ActivityLogScreen.ActivityType.HQDefended or ActivityLogScreen.ActivityType.HQDefeated:
                bool isLost = battle.GetActivityType() == ActivityLogScreen.ActivityType.HQDefeated;
                report.stolenMinerals += battle.GetReward(RewardKeys.METAL);
                report.stolenOil += battle.GetReward(RewardKeys.OIL);
                report.stolenIntel += battle.GetReward(RewardKeys.GOLD);
                report.attackStats.Add(Describe(battle, isLost));
                Shown = Math.Max(Shown, id);
                Battles++;
                DestroyedBuildings.AddRange(battle.GetDestroyedBuildingIDs() ?? []);
                break;
        }
    }

    private static AttackStats Describe(ActivityLogScreen.BattleData battle, bool isLost) => new()
    {
        level = battle.GetLevel(),
        name = battle.GetName(),
        alliance = battle.GetInfo()?.GetAllianceName() ?? "",
        time = (long)battle.GetElapsedTime(),
        isLost = isLost,
        trophies = isLost ? -Math.Abs(battle.GetDeltaTrophies()) : battle.GetDeltaTrophies(),
        id = battle.GetID(),
        attackerID = battle.GetAttackerID(),
        replayID = battle.ReplayID,
        pvpTier = battle.GetInfo()?.pvpTier ?? 0,
    };
}
