namespace Ironvale.Game;

/// <summary>Whose muzzle flashes light a model.</summary>
public enum FlashColor
{
    BraskDefault,
    SkarnDefault,
    Last,
}
