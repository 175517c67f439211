namespace Ironvale.Rules;

/// <summary>What a building is to an attacker; squads weigh their targets by it.</summary>
public enum BuildingRole
{
    General,
    Support,
    Resource,
    Wall,
    Spawner,
    Trap,
    Turret,
    HQ,
}
