/*
 * Builds a full base from the design tables and then plays a demo on it. Open makes a player,
 * loads his buildings through the wallet, gives each one a unit, and adds the surroundings.
 * DemoSequence then runs as an endless routine over the larger buildings. Side selects the faction
 * for the player and the scenery, so a subclass needs to override only that. MakePlayer also
 * serves the world map scene.
 */
using System.Collections;
using Ironvale.Game.Island;

namespace Ironvale.Game.Developer;

/// <summary>
/// A base with everything that the highest headquarters allows. Its buildings cycle through their states: selected, invalid, under
/// construction, destroyed, repaired.
/// </summary>
internal class Base : IDeveloperScene
{
    private const int HQ_LEVEL = 20, SEED = 7;

    protected virtual Faction Side => Faction.Brask;

    public void Open()
    {
        // Must come before MakePlayer, which plans the base from DBManager.Tables; a source that
        // is already set is kept.
        DBManager.Source ??= new SheetPack(Path.Combine(Resources.Folder, "sheets"));
        World.Create("Wallet").Add<PlayerWallet>().InitWithJson(Json.Write(MakePlayer(Side)));
        var set = new StageSet(Side == Faction.Skarn ? "skarn" : "ironvale");
        World.Copy(Resources.Find<Template>("Skirts")!);
        List<PlayerBuilding> buildings = PlayerData.GetPlayerBaseData().GetBuildings();
        foreach (PlayerBuilding building in buildings)
        {
            BuildingData row = building.GetData();
            // The model's name has "_Model" inserted right after the base name: with a base name
            // Wall and a full name Wall_03 it would be Wall_Model_03.
            Template prefab = Resources.Find<Template>(row.m_Name + "_Base01")!,
                model = Resources.Find<Template>(row.m_FullName.Insert(row.m_Name.Length, "_Model"))!;
            building.SetUnit(PlayerBasePrefabLoader.Assemble(prefab, model, building)!);
        }

        // A separate pass, because connections are looked up between traps and each building has
        // its unit only once the first loop has ended.
        foreach (PlayerBuilding building in buildings)
        {
            if (building.GetUnit()!.Get<TankTrapNetworkBehaviour>() is { } trap)
                TTNetwork.FindConnections(trap);
        }

        SkirtManager.Get()?.CreateSkirts(forceBatch: true);
        World.Copy(Resources.Find<Template>(Side == Faction.Skarn ? "Shore_Skarn" : "Shore_Ironvale")!, set.Island.Transform);
        World.Copy(Resources.Find<Template>(Side == Faction.Skarn ? "Life_Skarn" : "Life_Ironvale")!);
        set.Finish(3, -9);
        World.Create("Events").Add<DemoSequence>();
    }

    /// <summary>
    /// Plans the base with a fixed seed, so the same tables and side ask for the same layout each
    /// time. Currencies are all zero, and each building is sent as completed.
    /// </summary>
    internal static PlayerUpdate MakePlayer(Faction side)
    {
        DesignTables tables = DBManager.Tables;
        // Raised before each use, so the keys run "1", "2", "3" and stay unique, as ToDictionary
        // demands.
        int id = 0;
        return new PlayerUpdate
        {
            userid = nameof(Base),
            level = HQ_LEVEL,
            currentFaction = Factions.FactionToInt(side),
            currency = new long[(int)FactionCurrency.NumTypes],
            baseArea = [BaseLand.MaxAreaLevel, BaseLand.MaxAreaLevel],
            buildings = BasePlanner.PlanFull(tables, side, HQ_LEVEL, variant: 0, new Random(SEED)).Buildings.ToDictionary(
                _ => $"{++id}",
                placed => new BuildingUpdate
                {
                    faction = Factions.FactionToInt(side),
                    buildingType = placed.Building.m_FullName,
                    x = placed.X.ToString(System.Globalization.CultureInfo.InvariantCulture),
                    z = placed.Z.ToString(System.Globalization.CultureInfo.InvariantCulture),
                    state = BuildingUpdate.STATE_COMPLETED,
                }),
        };
    }

    /// <summary>Changes the state of a building near the centre of the view every few seconds.</summary>
    private sealed class DemoSequence : Behaviour
    {
        private const float PAUSE = 2;

        private static readonly UnitSelection.HighlightColor[] s_Highlights =
        [
            UnitSelection.HighlightColor.Selected, UnitSelection.HighlightColor.Pressed, UnitSelection.HighlightColor.Invalid,
            UnitSelection.HighlightColor.None,
        ];

        protected override void WhenStarted() => Run(Go());

        /// <summary>
        /// One building takes about 8 seconds: four highlights of 1 second each, then 2 seconds as
        /// a construction site and 2 seconds damaged. After the repair the next building starts
        /// without a pause.
        /// </summary>
        private static IEnumerator Go()
        {
            // Sorted once, nearest first, around the same x and z that Open passes to Finish;
            // buildings of grid size 1 are left out.
            PlayerBuilding[] near =
            [
                .. PlayerData.GetPlayerBaseData().GetBuildings().Where(static building => building.GetData().m_GridSize > 1)
                    .OrderBy(static building => Vector3.Distance(building.GetPosition(), new Vector3(3, 0, -9))),
            ];
            // Has no end condition; the remainder below wraps the index back to the nearest
            // building.
            for (int i = 0; ; i++)
            {
                PlayerBuilding building = near[i % near.Length];
                BuildingUnitPlayerBase unit = building.GetUnit()!;
                // None comes last in the list, so the highlight is gone before the construction
                // site appears.
                foreach (UnitSelection.HighlightColor color in s_Highlights)
                {
                    UnitSelection.SetColor(unit.Object, color);
                    yield return Wait.Seconds(PAUSE / 2);
                }

                string side = building.GetData().m_Faction == Faction.Skarn ? "Skarn" : "Ironvale";
                unit.SetConstructionSite(World.Copy(Resources.Find<Template>($"Site_{side}_{building.GetData().m_GridSize}_Model01")!));
                yield return Wait.Seconds(PAUSE);
                // The site is removed before the damage, so the two states are not shown together.
                World.Destroy(unit.ConstructionSite);
                building.DamageBuilding();
                yield return Wait.Seconds(PAUSE);
                building.RepairBuilding();
            }
        }
    }
}
