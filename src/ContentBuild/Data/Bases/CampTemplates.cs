/*
 * Writes one JSON template for each base, with a manager component and a marker for each building.
 * Everything that depends on the defender is written for both factions side by side, so one
 * template serves either. A base with a script goes into a separate bundle.
 */
using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Data;

/// <summary>The template of each camp's and challenge's base, "Base_Camp01": a spawner manager over one marker for each building.</summary>
internal static class CampTemplates
{
    private const string BUNDLE = "level/bases";

    /// <summary>Keeps what a script needs from being loaded with every camp.</summary>
    private const string STAGED_BUNDLE = "level/staged";

    public static IEnumerable<AssetFile> Of(DesignSheets sheets) => sheets.Camps.All.Select(camp =>
        AssetFile.OfText(camp.Script == null ? BUNDLE : STAGED_BUNDLE, camp.MapID + ".json", Json.Write(new
        {
            template = camp.MapID,
            components = new[] { MakeManager(camp, sheets.Tables) },
            children = camp.Buildings.Select(MakeMarker),
        })) with
        { IsFallback = true, Source = $"the template of {camp.MapID}" });

    /// <summary>
    /// The base's headquarters level also serves as the level of its hero and of the manager
    /// itself.
    /// </summary>
    private static object MakeManager(CampBase camp, DesignTables tables)
    {
        return new
        {
            type = nameof(Game.SpawnerManager),
            m_Faction = nameof(Faction.None),
            m_BraskHeroName = HeroOf(Faction.Brask),
            m_SkarnHeroName = HeroOf(Faction.Skarn),
            m_HeroLevel = camp.HQ,
            m_BraskAirGarrisonName = FlyerOf(Faction.Brask),
            m_SkarnAirGarrisonName = FlyerOf(Faction.Skarn),
            m_Level = camp.HQ,
            m_Tutorial = camp.Script,
        };

        // The hero comes from the PvE map with this base's ID and the defender's faction; without
        // such a map the name is empty.
        string HeroOf(Faction defender) =>
            tables.PveMaps.GetValues().Find(map => map.m_MapID == camp.MapID && map.m_Faction == defender)?.m_CampaignHero ?? "";

        // Takes the first visible air card of the faction, so the order of the table decides which
        // one defends.
        string FlyerOf(Faction defender) =>
            tables.Soldiers.GetValues().Find(card => card.m_Faction == defender && card.m_MoveType == MoveType.Air && !card.m_Hidden)?.m_Name ?? "";
    }

    /// <summary>
    /// Dropping the first letter gives a name without faction: BBuild_HQ becomes Build_HQ, and S in
    /// front makes Skarn's ID. This works only while counterparts differ in nothing but that
    /// letter.
    /// </summary>
    private static object MakeMarker(PlacedBuilding placed) => new
    {
        name = placed.Building.m_Name[1..],
        pos = new[] { placed.X, 0, placed.Z },
        turn = new[] { 0, placed.Yaw, 0 },
        components = new[]
        {
            new
            {
                type = nameof(Game.UnitSpawner2),
                m_BraskCoreID = placed.Building.m_Name,
                m_SkarnCoreID = "S" + placed.Building.m_Name[1..],
                placed.Building.m_Level,
            },
        },
    };
}
