namespace Ironvale.Rules;

/// <summary>What a player usually has at a headquarters level.</summary>
public static class TypicalPlayer
{
    /// <summary>Headquarters levels that a player climbs in one PvP tier.</summary>
    private const int HQ_LEVELS_PER_TIER = 3;

    private static readonly int[] s_Levels = [1, 2, 4, 7, 9, 11, 13, 15, 17, 18, 20, 22, 24, 25, 26, 28, 29, 31, 32, 33];

    public static int GetLevel(int hqLevel) => s_Levels[Math.Clamp(hqLevel, 1, s_Levels.Length) - 1];

    /// <summary>The highest headquarters level that players of a level usually have.</summary>
    public static int GetHQ(int playerLevel) => Math.Max(1, 1 + Array.FindLastIndex(s_Levels, level => level <= playerLevel));

    public static int GetTier(int hqLevel) => 1 + hqLevel / HQ_LEVELS_PER_TIER;

    /// <summary>The headquarters level whose economy the rewards of a trophy tier follow.</summary>
    public static int GetHQOfTier(int tier) => tier switch
    {
        9 => 12,
        10 => 14,
        _ => tier + 2,
    };

    /// <summary>How many squads a simulated raider lands before giving up; raiders are less stubborn than players.</summary>
    /// <param name="patience">From 0 to 1.</param>
    public static int GetRaidLandings(int hqLevel, double patience) => (int)Math.Round(Math.Min(1 + hqLevel, 11) * double.Lerp(0.7, 1.3, patience));

    /// <summary>The unit and spell cards of a faction that the player has found, one level below the headquarters.</summary>
    /// <param name="tier">Defaults to the typical one.</param>
    public static IEnumerable<SquadData> GetCards(DesignTables tables, Faction faction, int hqLevel, int? tier = null) =>
        from card in tables.Soldiers.GetValues().Where(card => !card.m_Hidden)
            .Concat<SquadData>(tables.Spells.GetValues().Where(card => !card.m_Hidden))
        where card.m_Faction == faction && card.m_Level == Math.Max(1, hqLevel - 1)
        where tables.GetPvPTier(card) is >= 1 and var found && found <= (tier ?? GetTier(hqLevel))
        select card;

    /// <summary>Fills the player's slots at random with fighters and spells; the leader comes first.</summary>
    public static SquadData[] ChooseSquad(DesignTables tables, Faction faction, int hqLevel, Random dice)
    {
        if (tables.PlayerProgression.Get(GetLevel(hqLevel)) is not { } level)
            return [];

        SquadData[] cards = [.. GetCards(tables, faction, hqLevel)];
        dice.Shuffle(cards);
        SoldierData[] fighters = [.. cards.OfType<SoldierData>().Where(card => card.CanAttack())];
        return
        [
            .. fighters.Where(card => card.IsLeader()).Take(1),
            .. fighters.Where(card => !card.IsLeader()).Take(level.m_UnitSlots - 1),
            .. cards.OfType<SpellData>().Where(card => card.m_Charges > 0).Take(level.m_SpellSlots),
        ];
    }
}
