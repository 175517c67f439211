namespace Ironvale.Game;

/// <summary>The shape of an <see cref="ArcingProjectile"/>'s flight.</summary>
public enum ArcType
{
    Standard,
    UpAndDown,
}
