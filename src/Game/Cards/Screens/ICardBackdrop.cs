namespace Ironvale.Game.UI;

/// <summary>The room in which a card stands on its stage.</summary>
public interface ICardBackdrop
{
    /// <summary>The card has just been raised.</summary>
    void OnUnitLevelUp();
}
