namespace Ironvale.Rules;

/// <summary>How a unit gets about.</summary>
public enum MoveType
{
    Land,
    Sea,
    Amphibious,
    Air,
    Paratroop,
    Submarine,
}
