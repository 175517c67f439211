/*
 * Adds a rank and an injury to an owned squad or hero. The injury is a state and a start time; how
 * long it lasts is worked out on each query from the server's clock and the row's heal time, so it
 * runs out without a call to Heal. Abilities and spells are not stored either, but collected from
 * the tables for a row and the current rank.
 */
namespace Ironvale.Game;

/// <summary>An owned squad or hero.</summary>
public sealed class RosterUnit : RosterItem<SoldierData>
{
    private InjuredState m_InjuryStatus;

    /// <summary>When it was injured, in seconds since 1970.</summary>
    private long m_InjuredAt;

    public override void InitFromServer(CardUpdate update)
    {
        // The rank is taken over even while a resupply is queued; the injury is not, so the local
        // one stands.
        Rank = update.rank ?? 0;
        if (ServerInterface.IsResupplyQueued)
            return;
        // Healing counts as uninjured, and so does a missing state, which becomes 0. None or an
        // unknown number keeps the present state.
        m_InjuryStatus = (InjuredState)(update.injuryState ?? 0) switch
        {
            InjuredState.Injured => InjuredState.Injured,
            InjuredState.Healing or InjuredState.Uninjured => InjuredState.Uninjured,
            _ => m_InjuryStatus,
        };
        m_InjuredAt = update.injuredTime ?? 0;
    }

    public void Injure()
    {
        m_InjuryStatus = InjuredState.Injured;
        m_InjuredAt = ServerTime.UtcNowTimestamp;
    }

    public void Heal() => m_InjuryStatus = InjuredState.Uninjured;

    public void SetHealed() => Heal();

    /// <summary>
    /// A unit injured at second 1000 with a heal time of 30 minutes has 800 seconds left at 2000
    /// and none at 2800. From then on this is false, although the stored state is still Injured.
    /// </summary>
    public bool IsInjured() => m_InjuryStatus == InjuredState.Injured && GetInjuryDurationRemaining() > 0;

    /// <summary>Seconds until it has dried by itself; 0 or less if it is not injured.</summary>
    public long GetInjuryDurationRemaining() =>
        m_InjuryStatus == InjuredState.Injured ? m_InjuredAt + (long)(GetData().m_HealTimeMin * 60) - ServerTime.UtcNowTimestamp : -1;

    /// <summary>In Metal.</summary>
    public int GetHealCost() => GetData().m_HealCost;

    public List<AbilityData> GetAbilities() => GetAbilities(GetData());

    /// <summary>
    /// Uses the next level's row but the current rank; the list is empty at the last level.
    /// </summary>
    public List<AbilityData> GetUpgradedAbilities() => NextLevel is { } next ? GetAbilities(next) : [];

    public List<SpellData> GetSpells() => GetSpells(GetData());

    public List<SpellData> GetUpgradedSpells() => NextLevel is { } next ? GetSpells(next) : [];

    public List<AbilityData> GetAbilities(SoldierData row)
    {
        DesignTables tables = DBManager.Tables;
        List<int> ids = [];
        tables.GetAbilities(row, Rank, ids);
        // Ids without a row give null, which OfType drops.
        return [.. ids.Select(tables.Abilities.Get).OfType<AbilityData>()];
    }

    public List<SpellData> GetSpells(SoldierData row)
    {
        DesignTables tables = DBManager.Tables;
        List<int> ids = [];
        tables.GetSpells(row, Rank, ids);
        return [.. ids.Select(tables.Spells.Get).OfType<SpellData>()];
    }

    private SoldierData? NextLevel => GetData().GetNextLevelData();
}
