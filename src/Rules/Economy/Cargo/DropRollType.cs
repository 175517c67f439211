namespace Ironvale.Rules;

/// <summary>Guaranteed rows are always given; of the Random rows every roll takes one.</summary>
public enum DropRollType
{
    None,
    Guaranteed,
    Random,
}
