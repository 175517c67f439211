/*
 * Sets up a fixed group of finished buildings on a battle stage. Open makes the units first,
 * because their positions and dimensions define the plots that the island gets before the stage is
 * finished. The units are then handed to a UnitManager whose updates are off, so they stand still
 * as scenery.
 */
using Ironvale.Game.Island;

namespace Ironvale.Game.Developer;

/// <summary>The ground of a battle, painted for the buildings on it.</summary>
internal sealed class Yards : IDeveloperScene
{
    private static readonly (string Name, float X, float Z)[] s_Buildings =
    [
        ("BBuild_HQ05", 3, -14), ("BDef_Cannon05", -3.5f, -14.5f), ("BDef_MGTurret05", -2, -10), ("BDef_Lamp05", 8.5f, -8.5f), ("BDef_Mortar05", 3.5f, -6.5f),
    ];

    public void Open()
    {
        // Keeps a source that is already set. This comes before Build, which needs the building
        // data.
        DBManager.Source ??= new SheetPack(Path.Combine(Resources.Folder, "sheets"));
        var set = new StageSet("ironvale");
        BuildingUnit[] buildings = [.. s_Buildings.Select(Build)];
        foreach (BuildingUnit building in buildings)
            set.Island.AddPlot(
                new Plot(building.Transform.Position.X, building.Transform.Position.Z, building.GetDimensions().X, building.GetDimensions().Y, false));
        UnitManager units = World.Create(nameof(UnitManager)).Add<UnitManager>();
        units.EnableUpdates(false);
        Array.ForEach(buildings, units.Add);
        World.Copy(Resources.Find<Template>("BattleYard")!);
        set.Finish(3, -10);
        LoadingManager.Get().RequestPostLoadStart();
    }

    private static BuildingUnit Build((string Name, float X, float Z) place, int index)
    {
        var building = new PlayerBuilding();
        building.InitializeWithType(NameId.Of(place.Name), PlayerBuilding.ConstructionState.Completed);
        building.SetPosition(new Vector3(place.X, 0, place.Z));
        BuildingData row = building.GetData();
        // Both names come from the data row: for m_Name "X" and m_FullName "X05" they are
        // "X_Base01" and "X_Model05". The full name must start with the short one for the
        // insertion to land before the level.
        Template prefab = Resources.Find<Template>(row.m_Name + "_Base01")!,
            model = Resources.Find<Template>(row.m_FullName.Insert(row.m_Name.Length, "_Model"))!;
        BuildingUnit unit = PlayerBasePrefabLoader.Assemble(prefab, model, building)!;
        // IDs start at 1, in the order of s_Buildings.
        unit.SetID(index + 1);
        return unit;
    }
}
