namespace Ironvale.Rules;

/// <summary>The terrain on which a card may be deployed.</summary>
public enum MovementElement
{
    Unassigned,
    Land,
    Sea,
    Both,
}
