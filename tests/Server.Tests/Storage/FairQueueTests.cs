/*
 * Checks that a queue serves its clients in turn and, once closed, still hands out what it holds
 * but accepts nothing new.
 */
namespace Ironvale.Server.Tests;

public class FairQueueTests
{
    [Fact]
    public void Clients_take_turns_however_much_one_of_them_asks_for()
    {
        var queue = new FairQueue<string>();
        // The first letter is the client. The rounds are a1 b1 c1, then a2 b2, then a3 and a4 once
        // nobody else waits.
        foreach (string item in (string[])["a1", "a2", "a3", "a4", "b1", "b2", "c1"])
            queue.TryAdd(item[0], item);
        queue.Close();

        List<string> served = [];
        while (queue.Take(out string? item))
            served.Add(item);

        Assert.Equal(["a1", "b1", "c1", "a2", "b2", "a3", "a4"], served);
        Assert.False(queue.TryAdd('a', "late"));
    }
}
