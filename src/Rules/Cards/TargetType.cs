namespace Ironvale.Rules;

/// <summary>What a weapon reaches.</summary>
public enum TargetType
{
    Land,
    Air,
    Sea,
    Surface,
    All,
}
