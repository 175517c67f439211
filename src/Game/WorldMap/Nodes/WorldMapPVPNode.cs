/*
 * Prepares an attack on another player's base. The constructor filters the opponent's buildings,
 * finds the level of their headquarters and from it works out the loot. When the player attacks,
 * the base class's Use() fills in the common fields and then calls SetUp(), which copies the
 * opponent, the buildings and the uninjured defenders into the shared BattleInitData.
 */
using System.Globalization;

namespace Ironvale.Game;

/// <summary>An invading player, with the base of the faction opposite to the player's.</summary>
public sealed class WorldMapPVPNode : WorldMapBattleNode
{
    private const int SLOTS = (int)FactionCurrency.NumTypes;

    private readonly PvpOppInfo m_OppInfo;
    /// <summary>
    /// Holds only usable buildings of the opposing faction, in the order of the record, by building
    /// id.
    /// </summary>
    private readonly OrderedDictionary<int, BuildingUpdate> m_Buildings = [];
    /// <summary>
    /// Stays 1 if the record has no usable headquarters.
    /// </summary>
    private int m_HQLevel = 1;

    /// <summary>Replaces the opponent's currencies in the record with the amounts that can be stolen.</summary>
    public WorldMapPVPNode(MapNodeData node, MapNode record)
        : base(node, record.oppData!.name, record.trophyChangeWin, record.trophyChangeLoss)
    {
        // The record must have opponent data; the base constructor has already read the name from
        // it.
        m_OppInfo = record.oppData;
        var uncollected = new long[SLOTS];
        foreach ((string key, BuildingUpdate update) in m_OppInfo.buildings ?? [])
            AddBuilding(key, update, uncollected);
        // The rules depend on m_HQLevel, which AddBuilding() sets, so the loop over the buildings
        // must have ended.
        ResourceStealing rules = DBManager.Tables.ResourceStealing.GetForLevel(m_HQLevel)!;
        long[] amounts = m_OppInfo.currency ??= new long[SLOTS];
        // Tolerates an array that is shorter or longer than SLOTS. The amounts change in place, so
        // a second node made from the same record would reduce them again.
        for (int slot = 0; slot < Math.Min(amounts.Length, SLOTS); slot++)
            amounts[slot] = rules.GetStealable((FactionCurrency)slot, amounts[slot], uncollected[slot]);
    }

    /// <summary>The faction of the attacked base.</summary>
    public static Faction Faction => Factions.OppositeFaction(PlayerWallet.Get()!.GetPlayerFaction());

    /// <summary>
    /// Trophies are listed by faction; a missing or too short list gives 0.
    /// </summary>
    public int Trophies => m_OppInfo.trophies?.ElementAtOrDefault(Factions.FactionToInt(Faction)) ?? 0;

    /// <summary>The player's own card of that name, if they have one.</summary>
    public static RosterUnit? GetGarrisonedUnit(string name) =>
        PlayerWallet.Get()!.GetAllRosterUnits().FirstOrDefault(unit => unit.GetData().m_Name == name);

    public PvpOppInfo GetOppInfo() => m_OppInfo;

    public override string MapScene => MapManager.HomeLevel(Faction);

    public override string OpponentID => m_OppInfo.userid;

    public override int GetLevel() => m_HQLevel;

    /// <summary>
    /// The constructor has made sure that the currencies exist, and they already are the stealable
    /// amounts, not the opponent's total.
    /// </summary>
    public override long GetLoot(CurrencyType type) => m_OppInfo.currency![(int)BraskUtil.ConvertCurrency(type, opposite: true)];

    /// <summary>The hero who defends the base; null if there is none, or while it is injured.</summary>
    public SoldierData? FindHero()
    {
        if (ReadBaseData() is not { } data)
            return null;
        return FindDefender(Faction == Faction.Skarn ? data.skarnHero : data.braskHero);
    }

    /// <summary>
    /// Writes to the shared record and replaces any earlier hero, with INVALID_ID if nobody can
    /// defend.
    /// </summary>
    public void GarrisonHero() => BattleInitData.Get().SetGarrisonHero(FindHero()?.GetID() ?? CardData.INVALID_ID);

    public void GarrisonAirUnit()
    {
        ExtraData? data = ReadBaseData();
        SoldierData? unit = FindDefender(Faction == Faction.Skarn ? data?.m_SkarnAirUnit : data?.m_BraskAirUnit);
        BattleInitData.Get().SetGarrisonAirUnit(unit?.GetID() ?? CardData.INVALID_ID);
    }

    protected override void SetUp(BattleInitData battle)
    {
        battle.SetPvp(true);
        battle.SetChallenge(false);
        battle.SetPvpOpponentID(m_OppInfo.userid);
        battle.SetCurrencies(m_OppInfo.currency!);
        battle.SetMapFaction(Faction);

        OpponentData opponent = battle.GetOpponentData();
        opponent.SetTrophies(Trophies);
        opponent.SetHQAndAreasUnlocked(m_HQLevel, Faction);
        // Only if the record lists areas; otherwise the call above, with the level of the
        // headquarters, is all that determines them.
        if (m_OppInfo.baseArea is { } areas)
            opponent.SetBaseAreasUnlocked(areas[Factions.FactionToInt(Faction)]);
        // The opponent's data may still hold the buildings of an earlier battle, which would mix
        // with these.
        opponent.ClearBuildings();
        foreach ((int id, BuildingUpdate update) in m_Buildings)
            opponent.AddBuilding(new OpponentData.Building(id, update));
        opponent.SetBaseData(ReadBaseData());
        GarrisonHero();
        GarrisonAirUnit();
    }

    /// <summary>A building under construction is attacked at its previous level.</summary>
    /// <returns>Null if it doesn't exist yet.</returns>
    private static BuildingData? Complete(BuildingData row, BuildingUpdate update)
    {
        if (update.state == BuildingUpdate.STATE_COMPLETED)
            return row;
        // There is no level 0 to fall back to, so a building at level 1 that isn't completed is
        // left out.
        if (row.m_Level == 1)
            return null;
        if (BuildingDB.TryGet(CardNames.NameLevelToID(row.m_Name, row.m_Level - 1), out BuildingData? previous))
            row = previous;
        else
            Log.Error("WorldMapPVPNode.Initalize() Could not find data for under construction building " + row.m_FullName);
        // The update itself is changed, because SetUp() hands it on later: a building being
        // upgraded to level 4 is then listed as a completed one of level 3. If the previous level
        // is unknown, the row keeps its own level but still counts as completed.
        update.buildingType = row.m_FullName;
        update.state = BuildingUpdate.STATE_COMPLETED;
        return row;
    }

    private void AddBuilding(string key, BuildingUpdate? update, long[] uncollected)
    {
        // A bad entry is logged and skipped, so that the rest of the base can still be attacked.
        if (!int.TryParse(key, CultureInfo.InvariantCulture, out int id))
        {
            Log.Warning("WorldMapPVPNode.Initalize() Failed to parse building id " + key);
        }
        else if (update == null)
        {
            Log.Warning("WorldMapPVPNode.Initalize() Failed to deserialize building update " + key);
        }
        else if (!BuildingDB.TryGet(NameId.Of(update.buildingType), out BuildingData? listed))
        {
            Log.Warning("WorldMapPVPNode.Initalize() No data for building " + update.buildingType);
        }
        else if (listed.m_Faction != PlayerWallet.Get()!.GetPlayerFaction() && Complete(listed, update) is { } row)
        {
            // Complete() runs only after the faction test, so updates of the player's own faction
            // are neither changed nor stored.
            m_Buildings[id] = update;
            // Uses the completed row, so a headquarters being upgraded from 5 to 6 counts as 5,
            // also for the loot.
            if (row.IsHQ())
                m_HQLevel = row.m_Level;
            // Several producers of one currency add up in the same slot.
            if (DBManager.Tables.ResourceProduction.TryGet(row.m_FullName, out ResourceProduction? producer))
                uncollected[(int)Currencies.ConvertCurrency(producer.m_ProductionType, row.m_Faction)] += update.uncollectedResource;
        }
    }

    /// <summary>
    /// Deserializes anew at each call; nothing is kept.
    /// </summary>
    private ExtraData? ReadBaseData() => ServerInterface.SafeDeserialize<ExtraData>(m_OppInfo.json);

    private SoldierData? FindDefender(string? name)
    {
        if (m_OppInfo.units?.Values.FirstOrDefault(card => card.coreid == name) is not { } card
            || !SoldierDB.TryGet(CardNames.NameLevelToID(card.coreid, card.level), out SoldierData? unit))
            return null;
        // No time, or one that isn't positive, means uninjured. Otherwise the unit is back after
        // its healing time: injured at 1000 with 30 minutes to heal, it defends again from 2800.
        // The long factor keeps the product from overflowing.
        if (card.injuredTime is not > 0 || ServerTime.UtcNowTimestamp >= card.injuredTime + unit.m_HealTimeMin * 60L)
            return unit;
        Log.Warning($"Garrisoned unit is injured, not using: {unit.GetTextName()}");
        return null;
    }
}
