namespace Ironvale.Game;

/// <summary>Boxes with a finite stock.</summary>
public interface IBuyoutGacha
{
    void OnGetBuyoutGachaList(ServerInterface.GachaData[] list);

    void OnBuyoutOpenResponse(ServerInterface.BuyoutItemInfo item);

    void OnClaimFinalItemResponse(ServerInterface.BuyoutItemInfo item);

    void OnGachaResetResponse(string gachaID);

    void OnRequestError();

    bool IsCardFinalItemInActiveGacha(string cardName);

    ServerInterface.GachaData? ActiveGachaData { get; }

    ServerInterface.BuyoutItemInfo? LastOpening { get; }

    /// <summary>All crates of the last opening have been shown.</summary>
    bool IsFinalPresentation { get; }
}
