namespace Ironvale.Game;

/// <summary>The strength of a camera shake.</summary>
public enum ShakeAmount
{
    Small,
    Medium,
    Large,
}
