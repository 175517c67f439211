/*
 * Runs the crash trial for three rounds with a fixed seed and expects a positive result.
 */
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class CrashTests
{
    [Fact]
    public async Task Nothing_is_lost_and_nothing_done_twice_when_the_server_dies()
    {
        Assert.True(await CrashTrial.Run(rounds: 3, seed: 7) > 0);
    }
}
