/*
 * Dumps the whole database before and after a rehearsal and requires both texts to be equal, then
 * sends a normal request to show that play goes on. The rehearsal is expected to end with an
 * OperationCanceledException.
 */
using Ironvale.ServerBench;

namespace Ironvale.Server.Tests;

public class RehearsalTests : ServerTest
{
    /// <summary>A request that is refused would end it too early.</summary>
    [Fact]
    public async Task A_rehearsal_handles_all_requests_and_leaves_no_trace()
    {
        using ScriptedPlayer player = NewPlayer();
        await player.Login();
        string before = await Dump();
        await Assert.ThrowsAsync<OperationCanceledException>(() => Server.GetService<Gateway>().Rehearse(Server.GetService<IServiceProvider>()));
        Assert.Equal(before, await Dump());
        await player.Send("/mail/getMails", new { });
    }

    /// <summary>
    /// Tables are sorted by name, so that their order cannot make two dumps differ.
    /// </summary>
    private Task<string> Dump() => Server.Ledger.Run(data => string.Join(
        '\n',
        from table in data.All<string>("select name from sqlite_master where type = 'table' order by name").ToList()
        from row in data.All<dynamic>($"select * from {table}").ToList()
        select $"{table} {string.Join(' ', (IDictionary<string, object?>)row)}"));
}
