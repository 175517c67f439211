namespace Ironvale.Rules;

/// <summary>A building's role for attackers; squads weight their targets by it.</summary>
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
