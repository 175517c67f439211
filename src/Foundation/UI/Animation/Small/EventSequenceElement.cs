namespace Ironvale.Game;

/// <summary>An event at a given time in a sequence.</summary>
public sealed class EventSequenceElement
{
    [Authored] public UiEvent Event { get; private set; } = new();
    [Authored] public float Timing { get; set; }
}
