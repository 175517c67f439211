namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.PVP_START_PVP"/>.</summary>
public class StartPvpRequest
{
    public required string userID;
}
