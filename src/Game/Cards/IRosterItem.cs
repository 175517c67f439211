namespace Ironvale.Game;

/// <summary>A card that the player owns.</summary>
public interface IRosterItem
{
    SquadData GetSquadData();

    /// <summary>The class of its row.</summary>
    Type GetCardType();

    int GetCoreID();

    int GetID();

    int GetLevel();

    Rarity GetRarity();

    /// <summary>The number of spare cards.</summary>
    int GetCount();

    int GetRank();

    int GetAPCost();

    void AddCards(int numCards, string source);

    bool DonateCard();

    bool IsMaxLevel();

    bool CanLevelUp();

    /// <param name="copies">That the player is about to get.</param>
    bool CanLevelUpWith(int copies);

    void LevelUp(bool canSpendHardCurrency);

    /// <summary>The number of cards needed for the next level.</summary>
    int GetTNL();

    float GetProgressPercent();

    bool IsNew();

    void SetNew();

    void ClearNew();
}
