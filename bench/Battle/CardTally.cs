namespace Ironvale.Bench.Battle;

/// <summary>
/// Adds up the damage and healing of the attacker's cards in one battle. A hit without a giver counts for the spell cast last;
/// summoned units count under their own names.
/// </summary>
internal sealed class CardTally : Behaviour
{
    /// <summary>Seconds without a hit that are longer than any pause between two attacks or the way to the next target nearby.</summary>
    private const double LONG_PAUSE = 9;

    private readonly Dictionary<int, CardData> m_Attackers = [];
    private readonly Dictionary<int, double> m_LastHits = [];
    private readonly Dictionary<CardData, (float Silence, float Total)> m_Times = [];
    private readonly Dictionary<CardData, (float Damage, float Healing)> m_Totals = [];

    /// <summary>Call it after the battle; cards that were played without effect are listed too.</summary>
    public CardScore[] GetScores()
    {
        BattleInitData battle = BattleInitData.Get();
        IEnumerable<CardData> played = battle.GetCards().Select(static card => card.ID).Concat(battle.GetSpells())
            .Where(static id => BattleStats.GetUsedCardCount(id) > 0).Select(static id => CardDB.Get(id)!);
        return
        [
            .. from card in played.Union(m_Totals.Keys)
               let uses = BattleStats.GetUsedCardCount(card.GetID()) + BattleStats.GetUsedLeaderSpellCount(card.GetID())
               let total = m_Totals.GetValueOrDefault(card)
               select new CardScore(card.m_Name, card is SpellData, uses * ((card as SoldierData)?.m_CostAP ?? 1), total.Damage, total.Healing,
                   m_Times.GetValueOrDefault(card) is { Total: > 0 } time ? time.Silence / time.Total : 0),
        ];
    }

    protected override void WhenEnabled()
    {
        UnitManager.OnSpawnUnit += OnSpawn;
        HitManager.OnHit += OnHit;
    }

    protected override void WhenDisabled()
    {
        UnitManager.OnSpawnUnit -= OnSpawn;
        HitManager.OnHit -= OnHit;
    }

    protected override void AfterFrame()
    {
        if (VictoryConditions.Get() is not { Ending: BattleEnding.None })
            return;
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (!unit.Exists() || unit.GetHealth().IsDead() || !m_LastHits.TryGetValue(unit.GetID(), out double last))
                continue;
            (float silence, float total) = m_Times.GetValueOrDefault(unit.GetData());
            m_Times[unit.GetData()] = (silence + (Time.Now - last > LONG_PAUSE ? Time.Step : 0), total + Time.Step);
        }
    }

    private static SpellData? GetLastSpell() =>
        RecordManager.Instance?.GetReplayData().SpellEvents is [.., var cast] ? SpellDB.Get(cast.SpellDataID) : null;

    private void OnSpawn(Unit unit)
    {
        if (unit.GetTeam() != Team.Attacker)
            return;
        m_Attackers[unit.GetID()] = unit.GetData();
        m_LastHits[unit.GetID()] = Time.Now;
    }

    private void OnHit(Hit hit)
    {
        // Add-ons fall with their building, by a hit of the largest possible size.
        if (hit.info.deltaHP <= float.MinValue)
            return;
        if (m_LastHits.ContainsKey(hit.giverID))
            m_LastHits[hit.giverID] = Time.Now;
        float change = hit.deltaHealth + hit.deltaArmor;
        bool helpsAttacker = m_Attackers.ContainsKey(hit.takerID) == change > 0;
        if (!helpsAttacker || (hit.giverID == Unit.INVALID_ID ? GetLastSpell() : m_Attackers.GetValueOrDefault(hit.giverID)) is not { } card)
            return;
        (float damage, float healing) = m_Totals.GetValueOrDefault(card);
        m_Totals[card] = (damage + MathF.Max(-change, 0), healing + MathF.Max(change, 0));
    }
}
