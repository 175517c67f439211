namespace Ironvale.Rules;

/// <summary>How a unit moves.</summary>
public enum MoveType
{
    Land,
    Sea,
    Amphibious,
    Air,
    Paratroop,
    Submarine,
}
