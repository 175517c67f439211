namespace Ironvale.Game;

/// <summary>Finds what the server names. A proxy can hide from it the address at which players reach it, so only the paths are right.</summary>
public static class ServerAddress
{
    /// <param name="server">An address at which the game has reached the server.</param>
    /// <param name="named">A path, or what the server takes for its complete address.</param>
    public static string Locate(Uri server, string named) =>
        Uri.TryCreate(server, named, out Uri? address) ? server.GetLeftPart(UriPartial.Authority) + address.PathAndQuery : "";
}
