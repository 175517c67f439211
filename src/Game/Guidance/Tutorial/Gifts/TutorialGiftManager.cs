namespace Ironvale.Game;

/// <summary>Claims the currency that pays for a tutorial action, and hides it from the display until that action.</summary>
public sealed class TutorialGiftManager
{
    private readonly Dictionary<string, TryClaimGiftData> m_ClaimingGifts = [];

    static TutorialGiftManager() => Host.OnReset(static () => Instance.OnLogin());

    public static TutorialGiftManager Instance { get; } = new();

    /// <summary>Forgets the claims of the previous session, which will never be answered.</summary>
    public void OnLogin() => m_ClaimingGifts.Clear();

    /// <param name="onComplete">Receives the gift's id, unless the player has had the gift before.</param>
    public void TryClaimGift(string giftID, TutorialKey key, Action<string>? onComplete)
    {
        if (m_ClaimingGifts.ContainsKey(giftID))
        {
            Log.Warning($"Already trying to claim TutorialGift {giftID}");
            return;
        }

        if (!DBManager.Tables.TutorialGifts.TryGet(giftID, out TutorialGift? gift))
            return;
        if (gift.Enabled == 0)
        {
            Log.Error($"Tried claiming TutorialGift {giftID} but it is not Enabled");
            return;
        }

        m_ClaimingGifts[giftID] = new TryClaimGiftData(gift, key, onComplete);
        ServerInterface.TryClaimTutorialGift(giftID, OnClaimGift);
    }

    /// <summary>Shows the gifts of a step that is over, including those that the server has yet to grant.</summary>
    public void Reveal(TutorialKey key)
    {
        CurrencyManager.Instance.RemoveDisplayModifiersWithKey($"{(int)key}");
        foreach (TryClaimGiftData claim in m_ClaimingGifts.Values.Where(claim => claim.TutorialKey == key))
            claim.IsRevealed = true;
    }

    public void OnClaimGift(ServerInterface.ClaimTutorialGiftResult result)
    {
        if (!m_ClaimingGifts.Remove(result.GiftID, out TryClaimGiftData? claim) || !result.AddedGift)
            return;
        if (!claim.IsRevealed)
            CurrencyManager.Instance.AddDisplayModifier(claim.Gift.CurrencyType, $"{(int)claim.TutorialKey}", -claim.Gift.CurrencyAmount);
        if (result.Currency != null)
            CurrencyManager.Instance.SetCurrencies(result.Currency, CurrencySource.tutorial_gift);
        claim.OnComplete?.Invoke(result.GiftID);
    }

    private sealed record TryClaimGiftData(TutorialGift Gift, TutorialKey TutorialKey, Action<string>? OnComplete)
    {
        public bool IsRevealed { get; set; }
    }
}
