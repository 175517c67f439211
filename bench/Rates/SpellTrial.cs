namespace Ironvale.Bench.Rates;

/// <summary>Casts every spell on a crowd of both sides, and measures its damage, its healing and the time that its effects last.</summary>
internal static class SpellTrial
{
    private const double SECONDS = 24;
    private const int SECOND_SPELL_RANK = 2;

    public static void Run(RateTrial trial)
    {
        foreach (SpellData card in SpellDB.GetValues().Where(static card => card.m_Level == 1).ToArray())
        {
            trial.Clear();
            Cast(trial, card);
        }
    }

    private static void Cast(RateTrial trial, SpellData card)
    {
        SpawnHero(trial, card);
        SpellManager.Get().LoadSpell(card.m_ID);
        RateTrial.WaitWithoutTime(static () => SpellManager.Get().AreTemplatesLoaded);
        BaseSpell spell = SpellManager.Get().InstantiateSpell(card.m_ID, Team.Attacker)!;

        // What its helpers do in a battle is no business of the spell.
        if (spell is IUnitDependency)
            return;
        Unit[] units = [trial.SpawnDummy(Team.Defender, RateTrial.At(0, 0)), trial.SpawnDummy(Team.Attacker, RateTrial.At(1, 0))];
        foreach (Unit unit in units)
            HitManager.ApplyHit(new Hit(null, unit, new AttackInfo(unit.GetHealth().GetMaxHealth() / 2, heal: false)));
        float[] before = GetHealth(units);
        double active = 0, affected = 0;
        spell.Transform.Position = RateTrial.At(0, 0);
        spell.BeginSpell();
        trial.Run(SECONDS, () =>
        {
            active += spell.IsActive() ? 1.0 / trial.Rate : 0;
            affected += units.Sum(CountEffects) / (double)trial.Rate;
        });

        float[] after = GetHealth(units);
        Note(trial, card, "damage", before[0] - after[0]);
        Note(trial, card, "healing", after[1] - before[1]);
        Note(trial, card, "duration", active, 2 * Measure.FRAME);
        Note(trial, card, "status", affected);
    }

    /// <summary>The hero of a hero's spell stands aside and neither shoots nor walks.</summary>
    private static void SpawnHero(RateTrial trial, SpellData card)
    {
        if (SoldierDB.Get(NameId.Of($"Hero_{card.m_Name.Split('_')[1]}01")) is not { } hero)
            return;
        BattleInitData.Get().SetLeader(hero.GetID());
        Unit leader = trial.Spawn(hero.m_FullName, Team.Attacker, RateTrial.At(0, -7), SECOND_SPELL_RANK)[0];
        leader.GetAction<BaseAttackAction2>()!.SetAllowed(false);
        leader.GetAction<MoveToTargetAction2>()!.SetAllowed(false);
        trial.Run(2);
    }

    private static float[] GetHealth(Unit[] units) => Array.ConvertAll(units, static unit => unit.GetHealth().GetCurrentHealth());

    private static int CountEffects(Unit unit) =>
        unit.GetProcessor().GetPassives().Count(static passive => passive.IsActive) + (unit.GetCurrentAction() == null ? 0 : 1);

    private static void Note(RateTrial trial, SpellData card, string what, double amount, double slack = 0)
    {
        if (amount > 0)
            trial.Measures[$"{card.m_Name} {what}"] = new Measure(amount, slack);
    }
}
