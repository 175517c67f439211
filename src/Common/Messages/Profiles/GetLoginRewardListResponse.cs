/*
 * Returns progress per login calendar, or null if the list is absent.
 */
namespace Ironvale.Messages;

public class GetLoginRewardListResponse : BaseServerResponse
{
    public LoginRewardProgress[]? login_rewards;
}
