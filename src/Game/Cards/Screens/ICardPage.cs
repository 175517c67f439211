namespace Ironvale.Game.UI;

/// <summary>A page about one card of the player's collection.</summary>
public interface ICardPage
{
    void Initialize(IRosterItem card);
}
