namespace Ironvale.Game;

/// <summary>An owned squad or hero.</summary>
public sealed class RosterUnit : RosterItem<SoldierData>
{
    private InjuredState m_InjuryStatus;

    public override void InitFromServer(PlayerData.CardUpdate update)
    {
        m_InjuryStatus = (InjuredState)update.injuryState switch
        {
            InjuredState.Injured => InjuredState.Injured,
            InjuredState.Healing or InjuredState.Uninjured => InjuredState.Uninjured,
            _ => m_InjuryStatus,
        };
        Rank = update.rank;
    }

    public void Injure() => m_InjuryStatus = InjuredState.Injured;

    public void Heal() => m_InjuryStatus = InjuredState.Uninjured;

    public void SetHealed() => Heal();

    public bool IsInjured() => m_InjuryStatus == InjuredState.Injured;

    /// <summary>Always -1: an injury has no countdown, it lasts until the player pays.</summary>
    public long GetInjuryDurationRemaining() => -1;

    /// <summary>In Metal.</summary>
    public int GetHealCost() => GetData().m_HealCost;

    public List<AbilityData> GetAbilities() => GetAbilities(GetData());

    public List<AbilityData> GetUpgradedAbilities() => NextLevel is { } next ? GetAbilities(next) : [];

    public List<SpellData> GetSpells() => GetSpells(GetData());

    public List<SpellData> GetUpgradedSpells() => NextLevel is { } next ? GetSpells(next) : [];

    public List<AbilityData> GetAbilities(SoldierData row)
    {
        DesignTables tables = DBManager.Tables;
        List<int> ids = [];
        tables.GetAbilities(row, Rank, ids);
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
