namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.USER_KEEP_ALIVE"/>. Never log it.</summary>
public class KeepAliveRequest
{
    public required string sessionID;
    public required string userID;
}
