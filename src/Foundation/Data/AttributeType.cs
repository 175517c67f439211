namespace Ironvale.Game;

/// <summary>The stats of units and buildings that screens list, in the order of a building's list.</summary>
public enum AttributeType
{
    HP,
    DPS,
    FireRate,
    Range,
    MoveSpeed,
    ProductionRate,
    ProductionCapacity,
    StorageCapacity,
    Last,
}
