namespace Ironvale.Game.UI;

/// <summary>Carries an offset that only another platform applies.</summary>
public sealed class IosOffset : Behaviour
{
    [Authored] public Vector2 AnchoredPositionOffset { get; private set; }
    [Authored] public bool OnlyUltraWide { get; private set; } = true;
}
