namespace Ironvale.Game;

/// <summary>Pictures of what the player can have.</summary>
public interface ISpriteSource
{
    /// <summary>A card's picture.</summary>
    Sprite? GetImage(int coreID);

    Sprite? GetNamedImage(string name);

    Sprite? GetCurrencyImage(CurrencyType type);

    Sprite? GetCargoImageFromGrade(string cargoID);
}
