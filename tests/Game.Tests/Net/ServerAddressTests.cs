/*
 * Checks that an address named by the server keeps its path but gets the scheme and host under
 * which the game has reached the server. The path and query of that reached address are dropped.
 * Two slashes at the start of a path do not turn its first part into a host, and a text that is no
 * address gives an empty string.
 */
namespace Ironvale.Game.Tests;

public sealed class ServerAddressTests
{
    [Theory]
    [InlineData("http://127.0.0.1:8080", "https://play.example/")]
    [InlineData("http://backend/content/v7", "https://play.example/content/v7")]
    [InlineData("/replay/file/x", "https://play.example/replay/file/x")]
    [InlineData("http://backend//elsewhere.example/x", "https://play.example//elsewhere.example/x")]
    [InlineData("file:///etc/hosts", "https://play.example/etc/hosts")]
    [InlineData("http://", "")]
    public void Everything_that_the_server_names_is_found_where_the_game_has_reached_it(string named, string found) =>
        Assert.Equal(found, ServerAddress.Locate(new Uri("https://play.example/endpoints/dev/v7/debug.json?ts=1.5"), named));
}
