namespace Ironvale.Game.Developer;

/// <summary>The map, cards and player level of a <see cref="Fight"/>: what its options name, and sensible choices for the rest.</summary>
internal sealed class FightPlan
{
    private readonly BaseSnapshot? m_Site;
    private readonly int m_Rank;
    private readonly int m_CardLevel;
    private readonly ICardChoice m_Choice;
    private readonly ScoutedBase m_Target;

    /// <param name="options">Cards that it names are taken as they are.</param>
    /// <param name="levelOffset">Chosen cards are this many levels above the map's.</param>
    /// <param name="choice">Chooses the cards that the options leave open; by default the attacker's own taste.</param>
    /// <exception cref="ArgumentException">A name is not in the tables, the card is the defender's, or the cards don't fit on the HUD.</exception>
    public FightPlan(FightOptions options, int levelOffset = 0, ICardChoice? choice = null)
    {
        m_Site = options.Site ?? (GeneratedBase.Find(options.Row) is { } generated ? BaseSnapshot.Of(DBManager.Tables, generated) : null);
        Map = m_Site != null
            ? new PveMapData { m_Faction = m_Site.Faction, m_Level = m_Site.HqLevel, m_MapElement = MovementElement.Both }
            : PveMapDB.Get(options.Row) ?? throw new ArgumentException($"There is no battle {options.Row}");
        Invader = options.Site != null ? null : m_Site?.OwnerId ?? (Map.m_Type == PveMapType.Challenge ? Map.m_ID : null);
        m_Rank = options.Rank;
        m_CardLevel = Math.Clamp(Map.m_Level + levelOffset, 1, SoldierDB.GetValues().Max(static card => card.m_Level));
        m_Choice = choice ?? (options.Sensible ? new SuitableCards() : new NewestCards());
        m_Target = ScoutedBase.Of(Map, m_Site);
        PlayerProgression typical = PlayerProgressionDB.Get(TypicalPlayer.GetLevel(Map.m_Level))!;
        IEnumerable<SoldierData> squad = options.Squad?.Select(FindOwn<SoldierData>) ?? ChooseSquad(typical.m_UnitSlots);
        Squad = [.. squad.OrderByDescending(static card => card.IsLeader())];
        IEnumerable<SpellData> spells = options.Spells?.Select(FindOwn<SpellData>) ?? ChooseSpells(typical.m_SpellSlots);
        Spells = [.. spells.Prepend(Find<SpellData>(CardNames.FullName(SpellData.FLARE, 1))).Distinct()];
        PlayerLevel = PlayerProgressionDB.GetValues().Find(level => level.m_LevelNum >= typical.m_LevelNum && HasSlots(level))?.m_LevelNum
            ?? throw new ArgumentException("No player level has slots for that many cards");
    }

    public PveMapData Map { get; }

    /// <summary>The challenge or generated base that has to invade an area, because the server pays for no other; null for camps.</summary>
    public string? Invader { get; }

    public string Node => Invader != null ? BattleInitData.CHEAT_NODE : Map.m_NodeID;

    public Faction Attacker => Factions.OppositeFaction(Map.m_Faction);

    /// <summary>The leader comes first.</summary>
    public SoldierData[] Squad { get; }

    /// <summary>The flare comes first.</summary>
    public SpellData[] Spells { get; }

    /// <summary>Typical for the map, or as much higher as the cards need slots.</summary>
    public int PlayerLevel { get; }

    private SoldierData? Leader => Squad is [var first, ..] && first.IsLeader() ? first : null;

    public void SetUp(BattleInitData battle)
    {
        if (m_Site != null)
            SetUpBase(battle, m_Site);
        else
            SetUpMap(battle);
        battle.SetNode(Node);
        battle.SetAttackerName(PlayerWallet.Get()!.GetPlayerName());
        battle.SetSoldiers([.. Squad.Select(card => new BattleInitData.BattleCard(card.GetID(), m_Rank, BattleInitData.BattleCardSource.Self))]);
        battle.SetSpells([.. Spells.Select(static card => card.GetID())]);
        battle.SetLeader(Leader, m_Rank);
        battle.SetSkipPreBattle(true);
        Equip();
    }

    private static void SetUpBase(BattleInitData battle, BaseSnapshot site)
    {
        battle.SetPvp(true);
        battle.SetChallenge(false);
        battle.SetPvpOpponentID(site.OwnerId);
        battle.SetTextName(site.OwnerName);
        battle.SetMapFaction(site.Faction);
        battle.SetGarrisonHero(SoldierDB.Get(NameId.Of(site.Hero))?.GetID() ?? CardData.INVALID_ID);
        battle.SetGarrisonAirUnit(SoldierDB.Get(NameId.Of(site.AirUnit))?.GetID() ?? CardData.INVALID_ID);

        long[] loot = new long[(int)FactionCurrency.NumTypes];
        loot[(int)Currencies.ConvertCurrency(CurrencyType.Metal, site.Faction)] = site.Metal;
        loot[(int)Currencies.ConvertCurrency(CurrencyType.Oil, site.Faction)] = site.Oil;
        loot[(int)Currencies.ConvertCurrency(CurrencyType.Gold, site.Faction)] = site.Gold;
        battle.SetCurrencies(loot);

        OpponentData opponent = battle.GetOpponentData();
        opponent.ClearBuildings();
        foreach (BaseSnapshot.Building building in site.Buildings)
            opponent.AddBuilding(new OpponentData.Building(building.Id, NameId.Of(building.Type), building.X, building.Z));
        var walls = new NetworkState
        {
            n1 = [.. site.Walls.Select(static wall => new NetworkState.Node { x = wall.FromX, z = wall.FromZ })],
            n2 = [.. site.Walls.Select(static wall => new NetworkState.Node { x = wall.ToX, z = wall.ToZ })],
        };
        opponent.SetBaseData(site.Faction == Faction.Brask ? new() { braskTTNetwork = walls } : new() { skarnTTNetwork = walls });
        opponent.SetBaseAreasUnlocked(site.AreaLevel);
        opponent.SetTrophies(site.Trophies);
    }

    private void SetUpMap(BattleInitData battle)
    {
        battle.SetPvp(false);
        battle.SetPveMap(Map);
        battle.SetCampaignHero(Map.m_CampaignHero);
        battle.SetTrophies(Map.m_VictoryVPAward, Map.m_DefeatVPLoss);
    }

    private static T Find<T>(string fullName)
        where T : SquadData =>
        CardDB.Get<T>(NameId.Of(fullName))
        ?? throw new ArgumentException($"There is no such card as {fullName}; write the level after the name, as in Hero_Grannik05");

    /// <summary>Cards of the defender's side have no face in the attacker's HUD.</summary>
    private T FindOwn<T>(string fullName)
        where T : SquadData =>
        Find<T>(fullName) is var card && card.m_Faction != Map.m_Faction
            ? card
            : throw new ArgumentException($"{fullName} fights for the defender of {(m_Site == null ? Map.m_ID : m_Site.OwnerName)}");

    private void Equip()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        PreBattleManager.SetEquippedHero(Leader == null ? null : wallet.GetUnitRoster().SafeGet(Leader.m_CoreID));
        for (int slot = 0; slot < PreBattleManager.MAX_EQUIPPED_UNITS; slot++)
        {
            SoldierData? unit = Squad.ElementAtOrDefault(Leader == null ? slot : slot + 1);
            PreBattleManager.SetEquippedUnit(unit == null ? null : wallet.GetUnitRoster().SafeGet(unit.m_CoreID), slot);
        }

        for (int slot = 0; slot < PreBattleManager.MAX_EQUIPPED_SPELLS; slot++)
        {
            SpellData? spell = Spells.ElementAtOrDefault(slot + 1);
            PreBattleManager.SetEquippedSpell(spell == null ? null : wallet.GetSpellRoster().SafeGet(spell.m_CoreID), slot);
        }
    }

    /// <summary>The first slot is the leader's, also when there is none.</summary>
    private bool HasSlots(PlayerProgression level) =>
        level.m_UnitSlots >= Squad.Length + (Leader == null ? 1 : 0) && level.m_SpellSlots >= Spells.Length - 1;

    private IEnumerable<SoldierData> ChooseSquad(int slots)
    {
        SoldierData[] lent = [.. GetLentCards()];
        SoldierData[] own =
        [
            .. GetCards(SoldierDB.GetValues()).Except(lent)
                .Where(card => !card.m_Hidden && BraskUtil.CanPathToElement(card.m_DeployElement, Map.m_MapElement)),
        ];
        SoldierData[] all = [.. lent, .. m_Choice.Rank(own, m_Target)];
        return all.Where(static card => card.IsLeader()).Take(1).Concat(all.Where(static card => !card.IsLeader()).Take(slots - 1));
    }

    /// <summary>Those that would follow the player's headquarters get the level of the other cards.</summary>
    private IEnumerable<SoldierData> GetLentCards()
    {
        foreach (CustomSquadData member in DBManager.Tables.CustomSquads.GetCollection(Map.m_CustomSquadCoreID) ?? new())
            yield return Find<SoldierData>(CardNames.FullName(member.Unit, member.Level >= 1 ? member.Level : m_CardLevel));
    }

    private IEnumerable<SpellData> ChooseSpells(int slots) =>
        m_Choice.Rank([.. GetCards(SpellDB.GetValues()).Where(static card => !card.m_Hidden && card.m_Charges > 0)], m_Target).Take(slots);

    /// <summary>All cards of the attacker's side that a player can ever find.</summary>
    private IEnumerable<T> GetCards<T>(List<T> cards)
        where T : SquadData =>
        cards.Where(card => card.m_Faction == Attacker && card.m_Level == m_CardLevel && DBManager.Tables.GetPvPTier(card) >= 1);
}
