namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_BASE_GET_USER_STATS"/>.</summary>
public class PlayerStatRequest
{
    public required string userid;
    public required int faction;
}
