/*
 * Pairs an alliance's id with a rank, both 0 by default.
 */
namespace Ironvale.Messages;

public class UserAllianceInfo
{
    public int allianceID;
    public int rank;
}
