namespace Ironvale.Rules;

/// <summary>The faction that an event component is for.</summary>
public enum EventFaction
{
    Both,
    Brask,
    Skarn,
}
