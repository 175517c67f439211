using System.Numerics;
using Ironvale.Game.Core;
using Ironvale.Game.Developer;
using Ironvale.Game.Island;

namespace Ironvale.Tests;

/// <summary>Watches every soldier of a battle and notes what a player would see as a fault of movement.</summary>
internal sealed class MovementAudit : Behaviour
{
    /// <summary>Units may step onto the rim of a plinth, and come out of buildings in their first seconds.</summary>
    private const float RIM = .6f, SETTLING_SECONDS = 2;

    /// <summary>Heights are kept per tile, so waders follow the bank only roughly.</summary>
    private const float FLAT_TOLERANCE = .25f, SLOPE_TOLERANCE = .7f;
    private const double LONGEST_IDLE = 6;

    private readonly Dictionary<Unit, (double Spawned, double Busy)> m_Times = [];
    private readonly Dictionary<(string Unit, string Fault), string> m_Faults = [];

    /// <summary>The first of each kind for each card.</summary>
    public IEnumerable<string> Faults => m_Faults.Values;

    protected override void AfterFrame()
    {
        if (UnitManager.Get() is not { } units || VictoryConditions.Get() is not { Ending: BattleEnding.None })
            return;
        foreach (Unit unit in units.GetUnitList().OfType<Unit>())
        {
            if (!unit.CanMove() || unit.GetHealth().IsDead() || unit.IsInVehicle())
                continue;
            m_Times.TryAdd(unit, (Time.Now, Time.Now));
            CheckIdle(unit);
            if (unit.GetData().m_MoveType != MoveType.Air && Time.Now - m_Times[unit].Spawned > SETTLING_SECONDS)
                CheckPlace(unit);
        }
    }

    private void CheckIdle(Unit unit)
    {
        Unit? target = unit.GetTarget();
        bool isFiring = unit.GetProcessor().GetPassives().Any(static passive => passive is BasePartShootPassive2 { IsActive: true });
        if (isFiring || unit.GetCurrentAction() is not (null or IdleAction2) || unit.GetTeam() != Team.Attacker || !unit.GetData().CanAttack())
            m_Times[unit] = m_Times[unit] with { Busy = Time.Now };
        else if (Time.Now - m_Times[unit].Busy > LONGEST_IDLE)
            Note(unit, "stands idle", $"with target {target?.Name}");
    }

    private void CheckPlace(Unit unit)
    {
        Vector3 position = unit.GetPosition();
        Vector2 place = Util.Vector3To2(position);
        HomeIsland island = HomeIsland.Current!;
        if (!GroundAudit.IsOnGround(unit, out TerrainKind kind))
            Note(unit, "is on the wrong terrain", $"{kind}");

        // Who can swim climbs out of a pond a little behind the ground's edge.
        bool isOnSlope = kind is TerrainKind.Slope or TerrainKind.Shallows || unit.GetData().m_DeployElement == MovementElement.Both;
        float tolerance = isOnSlope ? SLOPE_TOLERANCE : FLAT_TOLERANCE;
        if (MathF.Abs(position.Y - MathF.Max(island.Height(place.X, place.Y), HeightManager.WATER_HEIGHT)) > tolerance)
            Note(unit, "floats or sinks", $"{kind} of height {island.Height(place.X, place.Y):F2}");
        foreach (BuildingUnit building in BuildingUnit.GetAllOnScreen().Where(static building => building.Get<ObstacleBehaviour>() != null))
        {
            Vector2 core = Vector2.Max(building.GetDimensions() / 2 - new Vector2(RIM), new Vector2(.45f));
            if (!building.GetHealth().IsDead() && Vector2.LessThanAll(Vector2.Abs(place - building.GetGridPosition2()), core))
                Note(unit, "is inside a building", building.Name);
        }
    }

    private void Note(Unit unit, string fault, string detail) =>
        m_Faults.TryAdd((unit.Name, fault), $"{unit.Name} {fault} {detail} at {unit.GetPosition()} after {Time.Now:F1} s");
}
