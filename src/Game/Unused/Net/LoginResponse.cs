namespace Ironvale.Game.SocketServer;

/// <summary>The result of a login, with the assigned id.</summary>
/// <remarks>Unused: no feature connects to a room server.</remarks>
public sealed class LoginResponse
{
    public bool loginSuccessful;

    /// <summary>A number, boolean or string.</summary>
    public object? login_data;
    public string? name;
    public string? error;
    public int client_id;

    public LoginResponse()
    {
    }

    public LoginResponse(bool success, string? userName, string? problem, int clientID)
    {
        loginSuccessful = success;
        name = userName;
        error = problem;
        client_id = clientID;
    }
}
