namespace Ironvale.Game;

/// <summary>Selects the colour with which muzzle flashes light a model.</summary>
public enum FlashColor
{
    BraskDefault,
    SkarnDefault,
    Last,
}
