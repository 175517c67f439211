namespace Ironvale.Game;

/// <summary>Whether a unit can fight.</summary>
public enum InjuredState
{
    None = -1,
    Uninjured,
    Healing,
    Injured,
}
