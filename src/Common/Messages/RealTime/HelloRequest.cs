namespace Ironvale.Messages;

/// <summary>Authenticates the connection. Never log it.</summary>
public class HelloRequest : RealTimeRequest
{
    public required string auth;
}
