namespace Ironvale.Game.UI;

/// <summary>The 3D backdrop in which a card is presented.</summary>
public interface ICardBackdrop
{
    /// <summary>Called after the card has levelled up.</summary>
    void OnUnitLevelUp();
}
