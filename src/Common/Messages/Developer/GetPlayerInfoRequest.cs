namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_PLAYER_INFO"/>.</summary>
public class GetPlayerInfoRequest
{
    public required string pid;
}
