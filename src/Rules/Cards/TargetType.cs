namespace Ironvale.Rules;

/// <summary>What a weapon can target.</summary>
public enum TargetType
{
    Land,
    Air,
    Sea,
    Surface,
    All,
}
