namespace Ironvale.Game;

/// <summary>How hard the ground trembles.</summary>
public enum ShakeAmount
{
    Small,
    Medium,
    Large,
}
