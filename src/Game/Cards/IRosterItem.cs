namespace Ironvale.Game;

/// <summary>A card that the player holds.</summary>
public interface IRosterItem
{
    SquadData GetSquadData();

    int GetCoreID();

    int GetID();

    int GetLevel();

    Rarity GetRarity();

    /// <summary>Spare cards.</summary>
    int GetCount();

    int GetRank();

    int GetAPCost();

    void AddCards(int numCards, string source);

    bool DonateCard();

    bool IsMaxLevel();

    bool CanLevelUp();

    void LevelUp(bool canSpendHardCurrency);

    /// <summary>Cards that the next level takes.</summary>
    int GetTNL();

    float GetProgressPercent();

    bool IsNew();

    void SetNew();

    void ClearNew();
}
