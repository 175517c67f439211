namespace Ironvale.Game.SocketServer;

/// <summary>Whether he may, and under which id.</summary>
public sealed class LoginResponse
{
    public bool loginSuccessful;

    /// <summary>A number, a truth or a text.</summary>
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
