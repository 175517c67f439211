/*
 * Sends a gift claim to the server and hands the caller a result object, built before sending,
 * that the reply handler completes.
 */
namespace Ironvale.Game;

/// <summary>The tutorial's gifts.</summary>
public sealed partial class ServerInterface
{
    public static void TryClaimTutorialGift(string giftID, Action<ClaimTutorialGiftResult>? callback) =>
        Send<ClaimTutorialGiftResult, ClaimTutorialGiftResponse>(
            Routes.GIFTS_CLAIM_TUTORIAL_GIFT,
            BuildJson(new ClaimTutorialGiftRequest { giftID = giftID }),
            new ClaimTutorialGiftResult { GiftID = giftID, OnComplete = callback },
            static (result, reply) =>
            {
                result.AddedGift = reply.addedGift;
                result.Currency = reply.cur;
                // Comes last because the callback reads the two values set above.
                result.OnComplete?.Invoke(result);
                return true;
            });

    /// <summary>The outcome of claiming a gift, passed to the caller.</summary>
    public class ClaimTutorialGiftResult
    {
        public bool AddedGift { get; set; }

        /// <summary>
        /// Taken from the request, not the reply; TutorialGiftManager finds its pending claim by
        /// it.
        /// </summary>
        public string GiftID { get; init; } = "";

        /// <summary>
        /// When null, TutorialGiftManager skips updating the balances.
        /// </summary>
        public long[]? Currency { get; set; }

        public Action<ClaimTutorialGiftResult>? OnComplete { get; init; }
    }
}
