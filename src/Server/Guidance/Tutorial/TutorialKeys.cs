/*
 * Stores completed tutorial steps as keys in the player's belongings and pays each tutorial gift
 * once. A gift raises the wallet and adds a negative modifier with the key of its step; GiveKey
 * can remove the modifiers of a key, while GiveKeys leaves them alone.
 */
namespace Ironvale.Server;

/// <summary>Records the tutorial steps that a player has completed and grants their gifts.</summary>
internal sealed class TutorialKeys(DesignTables tables, ServerSettings settings, TaskBook tasks)
{
    /// <summary>
    /// Give ignores keys outside this set. It is built once, from the settings and the dialogue
    /// keys of the maps, of which only those above 0 are taken.
    /// </summary>
    private readonly HashSet<int> m_Reported =
    [
        .. settings.ReportedKeys,
        .. tables.PveMaps.GetValues().Select(map => map.m_BaseDialogueCompleteKey).Where(key => key > 0),
        .. tables.PveMaps.GetValues().Select(map => map.m_WorldMapDialogueCompleteKey).Where(key => key > 0),
    ];

    [Handles(Routes.USER_GIVE_KEY)]
    public GiveKeyResponse GiveKey(Request request, GiveKeyRequest body)
    {
        Give(request, body.addKey);
        if (body.removeAssociatedCurrencyModifiers)
            request.Player.Belongings.Modifiers.RemoveAll(modifier => modifier.Key == body.addKey);
        return new GiveKeyResponse { achievables = tasks.Describe(request) };
    }

    [Handles(Routes.USER_GIVE_KEYS)]
    public GiveKeyResponse GiveKeys(Request request, GiveKeysRequest body)
    {
        foreach (int key in body.keys)
            Give(request, key);
        return new GiveKeyResponse { achievables = tasks.Describe(request) };
    }

    /// <summary>The gift stays hidden until its step is done; the price that it covers is charged by the action itself.</summary>
    [Handles(Routes.GIFTS_CLAIM_TUTORIAL_GIFT)]
    public ClaimTutorialGiftResponse ClaimGift(Request request, ClaimTutorialGiftRequest body)
    {
        Player player = request.Player;
        // Gifts.Add comes last, so a disabled or empty gift is not marked as taken, and a repeated
        // claim adds nothing.
        bool added = tables.TutorialGifts.TryGet(body.giftID, out TutorialGift? gift)
            && gift is { Enabled: 1, CurrencyAmount: > 0 }
            && player.Belongings.Gifts.Add(gift.ID);
        if (added)
        {
            player.Wallet.Change(Currencies.ConvertCurrency(gift!.CurrencyType, player.Faction), gift.CurrencyAmount, "gift " + gift.ID);
            // For a gift of 50, the wallet gains 50 and this entry holds -50 to offset it.
            player.Belongings.Modifiers.Add(new DisplayModifier(gift.CurrencyIndex, gift.TutorialChunkKey, -gift.CurrencyAmount));
        }

        return new ClaimTutorialGiftResponse { addedGift = added, cur = player.Wallet.Amounts };
    }

    private void Give(Request request, int key)
    {
        // TryAdd keeps the stored value of a key that is given again.
        if (m_Reported.Contains(key))
            request.Player.Belongings.Keys.TryAdd(key, 1);
    }
}
