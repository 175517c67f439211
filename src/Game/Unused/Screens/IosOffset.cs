namespace Ironvale.Game.UI;

/// <summary>Holds an offset that is only applied on another platform.</summary>
/// <remarks>Unused: for another platform.</remarks>
public sealed class IosOffset : Behaviour
{
    [Authored] public Vector2 AnchoredPositionOffset { get; private set; }
    [Authored] public bool OnlyUltraWide { get; private set; } = true;
}
