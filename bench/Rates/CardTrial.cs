namespace Ironvale.Bench.Rates;

/// <summary>Measures the damage and healing per second of every card of level 1.</summary>
internal static class CardTrial
{
    private const double SECONDS = 40, LONGEST_APPROACH = 10;

    public static void Run(RateTrial trial)
    {
        foreach (UnitData card in SoldierDB.GetValues().Concat<UnitData>(BuildingDB.GetValues()).Where(IsMeasured).ToArray())
        {
            trial.Clear();
            if (GetAmountPerSecond(trial, card) is > 0 and var amount)
                trial.Measures[card.m_Name] = new Measure(amount);
        }
    }

    /// <summary>A roof gun works only with its headquarters, and the target can't fly.</summary>
    private static bool IsMeasured(UnitData card) => card.m_Level == 1 && card.CanAttack() && card.m_TargetType != TargetType.Air
        && !card.m_Name.StartsWith("HQGun", StringComparison.Ordinal) && card is not BuildingData { m_Role: BuildingRole.HQ };

    private static double GetAmountPerSecond(RateTrial trial, UnitData card)
    {
        Vector3 place = card.m_DeployElement == MovementElement.Sea ? Game.Developer.TestRange.Offshore : RateTrial.At(0, 0);
        Team own = card.IsBuilding() ? Team.Defender : Team.Attacker, other = BraskUtil.GetEnemyTeam(own);
        Unit enemy = trial.SpawnDummy(other, place + new Vector3(0, 0, card.m_AtkRng));
        Unit friend = trial.SpawnDummy(own, place + new Vector3(2, 0, 0));
        HitManager.ApplyHit(new Hit(null, friend, new AttackInfo(friend.GetHealth().GetMaxHealth() / 2, heal: false)));
        trial.Spawn(card.m_FullName, own, place);

        var hits = new List<(double Time, float Amount)>();
        Action<Hit> note = hit => hits.Add((Time.Now, MathF.Abs(hit.info.deltaHP)));
        HitManager.OnHit += note;
        for (double start = Time.Now; hits.Count == 0 && Time.Now < start + LONGEST_APPROACH;)
            trial.Step();
        trial.Run(SECONDS);
        HitManager.OnHit -= note;
        return GetSlope(hits);
    }

    /// <summary>The steepness of the line that fits the sum of all hits best; where in a salvo the measurement ends hardly matters to it.</summary>
    private static double GetSlope(List<(double Time, float Amount)> hits)
    {
        double sum = 0, meanTime = hits.Count == 0 ? 0 : hits.Average(static hit => hit.Time), above = 0, below = 0;
        foreach ((double time, float amount) in hits)
        {
            sum += amount / 2;
            above += (time - meanTime) * sum;
            below += (time - meanTime) * (time - meanTime);
            sum += amount / 2;
        }

        return below > 0 ? above / below : 0;
    }
}
