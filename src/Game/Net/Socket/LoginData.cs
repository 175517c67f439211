namespace Ironvale.Game.SocketServer;

/// <summary>Who wants to enter.</summary>
public sealed class LoginData
{
    public string? username;
    public string? pass;

    /// <summary>A number, a truth or a text.</summary>
    public object? data;
}
