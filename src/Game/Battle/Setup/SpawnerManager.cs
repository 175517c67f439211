/*
 * Fills an unowned base with defenders in two passes: Load requests the unit data, then Spawn
 * places the units on their markers. With a manager in the scene, both passes use the UnitSpawner2
 * markers below it, limited by layer, and the load pass also sets the garrison and tutorial.
 * Without one, both fall back to all plain UnitSpawner markers in the world. Both passes must
 * choose the same markers and ids, or a unit would be spawned that was never requested.
 */
namespace Ironvale.Game;

/// <summary>Loads and places the defenders of a base that no player owns, from the markers below it.</summary>
public sealed class SpawnerManager : Behaviour
{
    private static SpawnerManager? s_Singleton;

    /// <summary>The defending faction; None for the one opposite to the player's.</summary>
    [Authored] private Faction m_Faction = Faction.Brask;

    [Authored] private string m_BraskHeroName = "";
    [Authored] private string m_SkarnHeroName = "";
    [Authored] private int m_HeroLevel = 1;
    [Authored] private string m_BraskAirGarrisonName = "";
    [Authored] private string m_SkarnAirGarrisonName = "";

    /// <summary>Level of the garrisoned air unit.</summary>
    [Authored] private int m_Level = 1;

    /// <summary>Markers of a higher layer stay empty.</summary>
    [Authored] private int m_MaxLayer = 1;

    /// <summary>Starts when the units are loaded.</summary>
    [Authored] private TutorialChunkBase? m_Tutorial;

    private List<UnitSpawner2> m_Spawners = [];

    private static Faction EnemyFaction => Factions.OppositeFaction(PlayerWallet.Get()!.GetPlayerFaction());

    /// <summary>
    /// Picks between the paired names. With m_Faction None and a Brask player, EnemyFaction is
    /// Skarn, so the Skarn names are used; any other setting of m_Faction decides by itself.
    /// </summary>
    private bool IsSkarn => (m_Faction == Faction.None ? EnemyFaction : m_Faction) == Faction.Skarn;

    /// <summary>
    /// The limit is inclusive: with m_MaxLayer 1, markers of layers 0 and 1 are used and one of
    /// layer 2 stays empty. Loading and spawning share this filter, so they agree.
    /// </summary>
    private IEnumerable<UnitSpawner2> UsedSpawners => m_Spawners.Where(spawner => spawner.m_Layer <= m_MaxLayer);

    public static SpawnerManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static void Load()
    {
        if (Get() is { } manager)
            manager.LoadUnits();
        else
            World.All<UnitSpawner>().ForEach(static spawner => UnitLoader.Load(spawner.m_ID.GetID()));
    }

    public static void Spawn()
    {
        if (Get() is { } manager)
            manager.SpawnUnits();
        else
            World.All<UnitSpawner>().ForEach(static spawner => Spawn(spawner.Transform, spawner.m_ID.GetID(), spawner.m_UnitTeam));
    }

    /// <summary>
    /// Places one card at a marker and ignores INVALID_ID, which is what an empty marker name
    /// yields. A failed spawn is only logged, so the remaining markers are still filled.
    /// </summary>
    public static void Spawn(Transform marker, int unitID, Team team)
    {
        if (unitID == CardData.INVALID_ID)
            return;
        // Must come before the spawn, because it may move the marker whose position and rotation
        // are read below.
        if (BuildingDB.TryGet(unitID, out BuildingData? building))
            PrepareBuilding(marker, building);
        Unit? unit = UnitManager.Get()!.SpawnSingle(
            marker.Position, marker.Rotation, unitID, RankupData.NO_RANK, team, squadID: -1, UnitManager.INVALID_INSTANCE_ID);
        if (unit == null)
            Log.Error($"SpawnerManager.Spawn() Could not spawn {marker.Position}");
    }

    public void LoadUnits()
    {
        if (m_Tutorial != null)
            TutorialChunkPlayer.SetChunk(m_Tutorial);
        World.All<ReserveSpawner>().ForEach(static reserve => UnitLoader.Load(reserve.m_ID.GetID()));
        GarrisonHero();
        GarrisonAirUnit();
        foreach (int id in UsedSpawners.Select(spawner => spawner.GetUnitID(m_Faction)))
        {
            if (id != CardData.INVALID_ID)
                UnitLoader.Load(id);
        }
    }

    public void SpawnUnits()
    {
        foreach (UnitSpawner2 spawner in UsedSpawners)
            Spawn(spawner.Transform, spawner.GetUnitID(m_Faction), spawner.m_UnitTeam);
    }

    public void GarrisonHero() => BattleInitData.Get().SetGarrisonHero(FindSoldier(IsSkarn ? m_SkarnHeroName : m_BraskHeroName, m_HeroLevel));

    public void GarrisonAirUnit() =>
        BattleInitData.Get().SetGarrisonAirUnit(FindSoldier(IsSkarn ? m_SkarnAirGarrisonName : m_BraskAirGarrisonName, m_Level));

    protected override void WhenCreated()
    {
        s_Singleton = this;
        // Collected once on creation; markers added below this object later are not seen.
        m_Spawners = Object.GetAllBelow<UnitSpawner2>();
        if (BattleInitData.Get().GetPveData() is not { m_Type: PveMapType.Campaign } map)
            return;
        if (EnemyFaction == Faction.Skarn)
            m_SkarnHeroName = map.m_CampaignHero;
        else
            m_BraskHeroName = map.m_CampaignHero;
    }

    protected override void WhenDestroyed()
    {
        // A newer instance may already have taken the field, and must not be cleared by the old
        // one going away.
        if (s_Singleton == this)
            s_Singleton = null;
    }

    /// <summary>
    /// An unknown name and level gives INVALID_ID instead of failing, so the garrison is then set
    /// to no valid card.
    /// </summary>
    private static int FindSoldier(string name, int level) =>
        SoldierDB.Get(CardNames.NameLevelToID(name, level))?.GetID() ?? CardData.INVALID_ID;

    private static void PrepareBuilding(Transform marker, BuildingData building)
    {
        // A script relies on everything standing where its map has it.
        if (Get()?.m_Tutorial == null && building.IsPlayerHQOrAddon() && FindStartingPlace(building) is { } place)
        {
            // Moves the marker itself, so the caller spawns at the new place. The rotation is
            // reset as well, whatever the map had.
            marker.Position = place.Position;
            marker.Rotation = Quaternion.Identity;
        }

        if (building.IsHQ() && !building.IsOutpostHQ())
            OpponentData.Get().SetHQAndAreasUnlocked(building.m_Level, building.m_Faction);
    }

    /// <summary>
    /// Rows are matched by core id on both sides, and the first match wins. Null leaves the marker
    /// where it is.
    /// </summary>
    private static StartingBuildings? FindStartingPlace(BuildingData building) =>
        StartingBuildingsDB.GetValues().FirstOrDefault(row => BraskUtil.IDToCore(row.BuildingID) == building.GetCoreID());
}
