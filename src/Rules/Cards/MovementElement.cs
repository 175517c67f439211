namespace Ironvale.Rules;

/// <summary>The ground on which a card may be put down.</summary>
public enum MovementElement
{
    Unassigned,
    Land,
    Sea,
    Both,
}
