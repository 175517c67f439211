namespace Ironvale.Game;

/// <summary>Finds the cards that a tier unlocks.</summary>
public static class TierCards
{
    /// <summary>The spells, then the squads, each in table order.</summary>
    public static IEnumerable<SquadData> Of(Faction faction, int tier) => SpellDB.GetValues().Where(static spell => !spell.m_Hidden)
        .Concat<SquadData>(SoldierDB.GetValues().Where(static soldier => !soldier.m_Hidden))
        .Where(card => card.m_Level == 1 && card.m_Faction == faction && DBManager.Tables.GetPvPTier(card) == tier);
}
