namespace Ironvale.Game;

/// <summary>Fills the record from a map row, a squad or a tutorial step.</summary>
public sealed partial class BattleInitData
{
    /// <summary>Where battles take place that a developer starts without the map.</summary>
    public const string CHEAT_NODE = "PVP_Z2_A9_N1";

    private const int TUTORIAL_SLOTS = 10;

    private static readonly CurrencyType[] s_LootTypes = [CurrencyType.Oil, CurrencyType.Metal, CurrencyType.Gold];

    private readonly List<int> m_IDHolder = [];

    /// <summary>Takes the scene, base, name, loot and strength of a map that no player owns.</summary>
    public void SetPveMap(PveMapData map)
    {
        SetPveGround(map);
        m_TextName = map.GetTextName();
        m_Currency = new long[(int)FactionCurrency.NumTypes];
        foreach (CurrencyType type in s_LootTypes)
            m_Currency[(int)BraskUtil.ConvertCurrency(type, opposite: true)] = map.GetStolenResources(type);
        m_OpponentData.SetTrophies(map.m_VictoryVPAward);
    }

    /// <summary>Sets the leader, or none, together with the spells it has at that rank.</summary>
    public void SetLeader(SoldierData? leader, int rank)
    {
        m_IDHolder.Clear();
        leader?.GetSpells(rank, m_IDHolder);
        m_LeaderID = leader?.GetID() ?? CardData.INVALID_ID;
        SetLeaderSpells([.. m_IDHolder]);
    }

    public void SetupTutorialBattle(BattleSetupData setup)
    {
        // Another account may have fought a player in this run.
        SetPvp(false);
        if (PveMapDB.Get(setup.PVEMapData) is { } map)
            SetPveMap(map);
        m_Cards = Array.ConvertAll(setup.Cards, static name => new BattleCard(NameId.Of(name), RankupData.NO_RANK, BattleCardSource.Tutorial));
        if (m_Cards.Length > 0 && SoldierDB.Get(m_Cards[0].ID) is { } first && first.IsLeader())
            SetLeader(first, RankupData.NO_RANK);
        m_SpellIDs = Array.ConvertAll(setup.Spells, static name => NameId.Of(name));
        EquipTutorialCards();
        m_SkipPreBattle = setup.SkipPreBattle;
    }

    public void CheatSetupBattle(string pveMapID)
    {
        if (PveMapDB.Get(pveMapID) is { } map)
            CheatSetupBattle(map);
    }

    public void CheatSetupBattle(PveMapData pveMap)
    {
        SetPvp(false);
        m_NodeID = CHEAT_NODE;
        SetPveGround(pveMap);
    }

    private void SetPveGround(PveMapData map)
    {
        SetChallenge(map.m_Type == PveMapType.Challenge);
        SetPveDataID(map.m_ID);
        SetPveBaseName(map.m_MapID);
        SetEnemyMapName(map.m_MapScene);
        m_OpponentData.SetHQAndAreasUnlocked(map.m_Level, map.m_Faction);
    }

    private void EquipTutorialCards()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        DesignTables tables = DBManager.Tables;
        for (int slot = 0; slot < TUTORIAL_SLOTS; slot++)
        {
            RosterUnit? unit = slot < m_Cards.Length ? wallet.GetUnitRoster().SafeGet(tables.IDToCore(m_Cards[slot].ID)) : null;
            if (slot == 0)
                PreBattleManager.SetEquippedHero(unit);
            else
                PreBattleManager.SetEquippedUnit(unit, slot - 1);
            RosterSpell? spell = slot < m_SpellIDs.Length ? wallet.GetSpellRoster().SafeGet(tables.IDToCore(m_SpellIDs[slot])) : null;
            PreBattleManager.SetEquippedSpell(spell, slot);
        }
    }
}
