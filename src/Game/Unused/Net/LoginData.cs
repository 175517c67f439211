namespace Ironvale.Game.SocketServer;

/// <summary>A login request to the room server.</summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public sealed class LoginData
{
    public string? username;
    public string? pass;

    /// <summary>A number, boolean or string.</summary>
    public object? data;
}
