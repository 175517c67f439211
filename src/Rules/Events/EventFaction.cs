namespace Ironvale.Rules;

/// <summary>The side a component of an event is for.</summary>
public enum EventFaction
{
    Both,
    Brask,
    Skarn,
}
