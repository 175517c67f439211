/*
 * Reuses GiveUnitResponse unchanged, so its units arrive in the same shape.
 */
namespace Ironvale.Messages;

public class RankupAllResponse : GiveUnitResponse;
