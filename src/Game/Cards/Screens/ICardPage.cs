namespace Ironvale.Game.UI;

/// <summary>A screen that shows one card of the player's collection.</summary>
public interface ICardPage
{
    void Initialize(IRosterItem card);
}
