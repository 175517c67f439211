/*
 * Gives progression and leaderboard rewards one set of methods for their requirement, quantity,
 * picture, texts, flight animation and local grant. Tokens are tested before crates and crates
 * before items, and display and granting must keep to that same order so that the player receives
 * what was shown. A token's picture and texts depend on the event, which is found through the
 * reward's track. Steps along a progression track are found by their index in the reward table.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows and grants the rewards of tracks and leaderboards. A row counts as the first kind it sets: token, crate or item.</summary>
public static class EventRewards
{
    /// <summary>Names the source of a crate's contents in the reports.</summary>
    public const string CRATE_SOURCE = "event_progression_reward";

    extension(EventReward reward)
    {
        // A leaderboard reward reaches its track in two steps, through its leaderboard; a missing
        // row on the way gives null.
        public ProgressionComponent? GetTrack() => reward switch
        {
            ProgressionReward step => ProgressionComponentDB.Get(step.ProgressionComponentID),
            LeaderboardReward place => LeaderboardComponentDB.Get(place.LeaderboardComponentID)?.GetTrack(),
            _ => null,
        };

        // Empty when the track can't be found.
        public string GetEventID() => reward.GetTrack()?.EventID ?? "";

        public string GetEventInstanceID() => reward.GetTrack()?.GetEventInstanceID() ?? "";

        public bool ContainsCargo() => reward.RewardCargoID.Length > 0;

        /// <summary>Points for a track's reward; the last place or percentile for a leaderboard's.</summary>
        public long GetRequirement() => reward is LeaderboardReward place ? place.RequiredRank : ((ProgressionReward)reward).PointsRequired;

        // A leaderboard reward shows its whole bracket: with a RequiredRank of 3 after a bracket
        // of the same kind that ends at 1, the text is the prefix and "2-3". A track's reward
        // shows its formatted points.
        public string GetDisplayRequirement() => reward is LeaderboardReward place
            ? $"{place.GetDisplayRankPrefix()} {place.GetDisplayRank()}"
            : Core.Util.FormatNumber(reward.GetRequirement());

        /// <summary>Lists every token that the row sets, although only the first is granted.</summary>
        public IEnumerable<(FactionCurrency Slot, int Amount)> GetRewardCurrencies() =>
            new[] { reward.RewardEventCurrency01, reward.RewardEventCurrency02, reward.RewardEventCurrency03 }
                .Select(static (amount, index) => (Slot: FactionCurrency.EventCurrency01 + index, Amount: amount))
                .Where(static token => token.Amount > 0);

        /// <summary>The token that it grants; None for other kinds.</summary>
        public CurrencyType GetCurrencyType() =>
            reward.GetRewardCurrencies().Select(static token => Currencies.ConvertCurrency(token.Slot)).FirstOrDefault(CurrencyType.None);

        public string GetDisplayQuantity() => UI.Util.ResourceQuantity(reward.GetQuantity());

        // Without a token FirstOrDefault yields a default tuple, so the amount is 0 and the next
        // kinds are tried. A crate counts as 1, an item by its own quantity, and a row that sets
        // nothing usable gives 0.
        public int GetQuantity()
        {
            int quantity = reward.GetRewardCurrencies().FirstOrDefault().Amount;
            if (quantity == 0 && reward.ContainsCargo())
                quantity = 1;
            else if (quantity == 0 && ItemOf(reward) != null)
                quantity = reward.RewardItemQuantity;
            return quantity;
        }

        // The second function only sees crates and items, so it passes no currency. Null if the
        // row sets nothing that can be shown.
        public Sprite? GetDisplaySprite() => Describe(
            reward,
            "sprite",
            EventCurrencyDB.Instance.GetEventCurrencySprite,
            static (cargo, item) => UI.Util.GetIconForReward(cargo, item, CurrencyType.None, null));

        // Falls back to an empty text where the sprite would be null.
        public string GetLocalizedDisplayTitle() => Describe(
            reward,
            "title",
            EventCurrencyDB.Instance.GetLocalizedCurrencyName,
            static (cargo, item) => LocUtil.Localize(UI.Util.GetTitleForReward(cargo, item, CurrencyType.None, null))) ?? "";

        public string GetLocalizedDisplayDescription() => Describe(
            reward,
            "description",
            EventCurrencyDB.Instance.GetLocalizedCurrencyDescription,
            static (cargo, item) => LocUtil.Localize(UI.Util.GetDescriptionForReward(cargo, item, CurrencyType.None, null))) ?? "";

        /// <summary>Sends tokens to their bar, or items to the player's plate.</summary>
        public void FlyFrom(RectTransform? from, Action onComplete)
        {
            // Each branch either calls onComplete itself or passes it to the animation, so a
            // caller can hang its next step on it. Without a notification manager, a starting
            // point or a target for items, that happens at once.
            if (WorldUINotificationManager.Get() is not { } flights || from == null)
                onComplete();
            else if (reward.GetCurrencyType() is not CurrencyType.None and var token)
                flights.SpawnCurrencyExplosion(from, token, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, onComplete, ScreenDepth.Top);
            else if (ItemOf(reward) != null && PlayerInfoScreen.Get()?.PlayerInfo?.GetIconExplosionTarget() is { } bag)
                flights.SpawnIconExplosion(from, bag, reward.GetDisplaySprite(), reward.RewardItemQuantity, null, onComplete, ScreenDepth.Top);
            else
                onComplete();
        }

        /// <summary>Adds tokens and items at once; the contents of a crate arrive with the server's response.</summary>
        public void GrantLocally(CurrencySource source, string itemSource)
        {
            // The currency type and the amount both come from the first token with a positive
            // amount, so they belong together. With RewardEventCurrency01 at 0 and
            // RewardEventCurrency02 at 50, 50 of the second token are added.
            if (reward.GetRewardCurrencies().Any())
                CurrencyManager.Instance.AddCurrency(reward.GetCurrencyType(), reward.GetRewardCurrencies().First().Amount, source);
            else if (!reward.ContainsCargo() && ItemOf(reward) is { } item)
                PlayerWallet.Get()!.GetItems().Add(item, reward.RewardItemQuantity, itemSource);
        }
    }

    extension(ProgressionReward reward)
    {
        // Neighbours are taken in the table's order within the same track.
        public ProgressionReward? GetPreviousReward() => Neighbour(reward, -1);

        public ProgressionReward? GetNextReward() => Neighbour(reward, 1);

        public bool IsFinalReward() => ProgressionRewardDB.Instance.GetFinalReward(reward.ProgressionComponentID) == reward;
    }

    /// <summary>A missing reward sorts last.</summary>
    public static int CompareByPointsRequired(ProgressionReward? a, ProgressionReward? b) =>
        (a == null, a?.PointsRequired).CompareTo((b == null, b?.PointsRequired));

    /// <summary>
    /// An ID without a row is compared as null and therefore sorts last.
    /// </summary>
    public static int CompareByPointsRequired(string a, string b) => CompareByPointsRequired(ProgressionRewardDB.Get(a), ProgressionRewardDB.Get(b));

    /// <summary>
    /// Does no range check of its own, so the answer beyond either end is left to GetRewardByIndex.
    /// </summary>
    private static ProgressionReward? Neighbour(ProgressionReward reward, int step)
    {
        ProgressionRewardDB table = ProgressionRewardDB.Instance;
        return table.GetRewardByIndex(reward.ProgressionComponentID, table.GetRewardIndex(reward.ProgressionComponentID, reward) + step);
    }

    /// <summary>
    /// An item counts only with a positive quantity and an ID that the item table knows; otherwise
    /// the row is treated as having no item.
    /// </summary>
    private static ItemData? ItemOf(EventReward reward) =>
        reward.RewardItemQuantity > 0 && ItemDB.TryGet(reward.RewardItemID, out ItemData? item) ? item : null;

    /// <summary>
    /// Chooses the kind once for sprite, title and description, so the three can't disagree. The
    /// word in what is only used in the error message.
    /// </summary>
    private static T? Describe<T>(EventReward reward, string what, Func<string, int, T?> ofToken, Func<string, string, T?> ofCargoOrItem)
        where T : class
    {
        // The slot's number serves as the currency index, because the token table is looked up by
        // event and wallet slot.
        if (reward.GetRewardCurrencies().Any())
            return ofToken(reward.GetEventID(), (int)reward.GetRewardCurrencies().First().Slot);
        // Both IDs are passed on, even if only one of them is set.
        if (reward.ContainsCargo() || ItemOf(reward) != null)
            return ofCargoOrItem(reward.RewardCargoID, reward.RewardItemID);
        Log.Error($"{reward.GetType().Name} '{reward.ID}' could not find a display {what}!");
        return null;
    }
}
