/*
 * Reuses BuyoutOpenResponse, so the final prize arrives like a drawn one.
 */
namespace Ironvale.Messages;

public class ClaimFinalItemResponse : BuyoutOpenResponse;
