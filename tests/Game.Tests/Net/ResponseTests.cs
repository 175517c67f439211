namespace Ironvale.Game.Tests;

public sealed class ResponseTests
{
    /// <summary>It runs unobserved in the background, where a class that fails would silently end it.</summary>
    [Fact]
    public Task Every_kind_of_response_can_be_prepared() => Task.WhenAll(LoginResponses.Prepare(), LoginResponses.PrepareOthers());
}
