namespace Ironvale.Game.Developer;

/// <summary>
/// What a sensible player takes, judged by the numbers on the cards: squads that few guns can hit, that outrange them and don't fall
/// together to one shell, with somebody in front, a healer behind, and a weapon against flyers where there are any.
/// </summary>
/// <param name="taste">Shifts the judgement, for another squad that makes sense as well.</param>
public sealed class SuitableCards(Rng? taste = null) : ICardChoice
{
    private const float STURDY_MEMBER = 300;

    /// <summary>A squad needs this many fighters before it can use a healer.</summary>
    private const int FIGHTERS_TO_HEAL = 3;

    private const float TASTE = .3f;

    /// <summary>Metres at which a weapon is worth twice as much as one that must touch its target.</summary>
    private const float LONG_RANGE = 14;

    private static readonly SpellRole[] s_SpellOrder = [SpellRole.Attack, SpellRole.Attack, SpellRole.Control, SpellRole.Defense];

    public IEnumerable<SoldierData> Rank(IReadOnlyList<SoldierData> cards, ScoutedBase target)
    {
        var left = cards.Where(target.IsFound).ToDictionary(static card => card, card => Rate(card, target) * VaryByTaste());
        var chosen = new List<SoldierData>();
        while (left.Count > 0)
        {
            SoldierData best = left.MaxBy(card => card.Value * GetDemand(card.Key, chosen, target)).Key;
            left.Remove(best);
            chosen.Add(best);
        }

        return chosen;
    }

    public IEnumerable<SpellData> Rank(IReadOnlyList<SpellData> spells, ScoutedBase target)
    {
        List<SpellData> left = [.. new NewestCards().Rank(spells, target).OrderByDescending(card => DBManager.Tables.GetPvPTier(card) * VaryByTaste())];
        foreach (SpellRole role in s_SpellOrder)
        {
            if (left.Find(spell => spell.m_Role == role) is not { } next)
                continue;
            left.Remove(next);
            yield return next;
        }

        foreach (SpellData spell in left)
            yield return spell;
    }

    /// <summary>
    /// What a slot gains against the guns of this base. Slots are scarcer than points, and squads that shoot from afar all do so at once.
    /// </summary>
    private static float Rate(SoldierData card, ScoutedBase target)
    {
        BuildingData[] guns = [.. target.Guns];
        float fire = guns.Sum(static gun => gun.m_DPS);
        float hitting = ShareOf(gun => Battlefield.CanHit(gun, card));
        float outranged = ShareOf(gun => gun.m_AtkRng < card.m_AtkRng);
        float splash = card.m_Instances > 1 && card.m_HP < STURDY_MEMBER ? ShareOf(static gun => gun.m_AttackProperties.HasFlag(AttackProperties.Cannon)) : 0;
        float endurance = card.m_HP * card.m_Instances * (1 - (splash / 2)) / MathF.Max(hitting, .4f);
        float damage = card.m_DPS * card.m_Instances * (1 + (outranged / 2));
        return MathF.Pow(damage, .7f) * MathF.Pow(endurance, .3f) * (LONG_RANGE + card.m_AtkRng) / MathF.Pow(card.m_CostAP, .3f);

        float ShareOf(Func<BuildingData, bool> test) => guns.Where(test).Sum(static gun => gun.m_DPS) / MathF.Max(fire, 1);
    }

    /// <summary>How much the squad so far lacks such a card.</summary>
    private static float GetDemand(SoldierData card, List<SoldierData> chosen, ScoutedBase target)
    {
        SoldierData[] squads = [.. chosen.Where(static squad => !squad.IsLeader())];
        if (!card.CanAttack())
            return squads.Length >= FIGHTERS_TO_HEAL && squads.All(static squad => squad.CanAttack()) ? float.MaxValue : 0;
        float demand = 1;
        if (target.Element == MovementElement.Both && card.m_DeployElement == MovementElement.Sea)
            demand = squads.Any(static squad => squad.m_DeployElement == MovementElement.Sea) ? .2f : .8f;
        if (card.m_HP >= STURDY_MEMBER && !squads.Any(static squad => squad.m_HP >= STURDY_MEMBER))
            demand *= 1.3f;
        bool hasFlyers = target.Buildings.Any(
            static building => building.m_Role == BuildingRole.Spawner && building.m_TargetType == TargetType.All && building.m_AtkRng > 9);
        if (hasFlyers && card.m_TargetType == TargetType.All && !squads.Any(static squad => squad.CanAttack() && squad.m_TargetType == TargetType.All))
            demand *= 1.5f;
        return demand;
    }

    private float VaryByTaste() => taste?.Float(1 - TASTE, 1 + TASTE) ?? 1;
}
