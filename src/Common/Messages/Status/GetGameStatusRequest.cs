namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.GAME_STATUS_GET_LIST"/>.</summary>
public class GetGameStatusRequest
{
    public string? os;
}
