/*
 * Drives a TrophyLeaderboardCollection whose requests are queued instead of sent. Respond answers
 * the oldest one, so a test decides when a page arrives and what happens in between.
 */
namespace Ironvale.Game.Tests;

public sealed class LeaderboardCollectionTests
{
    private readonly Queue<Action<int, TrophyLeaderboardUser[]?>> m_Requests = [];
    private readonly Board m_Board;

    public LeaderboardCollectionTests() => m_Board = new Board((_, callback) => m_Requests.Enqueue(callback));

    [Fact]
    public void One_page_is_fetched_at_a_time_until_a_short_one_arrives()
    {
        List<(int Start, int Length)> received = [];
        void Fetch() => m_Board.GetEntries(m_Board.MaxRank, (start, _, entries) => received.Add((start, entries.Length)));

        Fetch();
        Fetch();
        Respond(0, 100);
        Fetch();
        Respond(100, 37);
        Fetch();

        // The second Fetch finds a request under way and gets an empty page at once, hence (0, 0)
        // comes first. The page of 37 is short of 100 and ends the list, so the last Fetch gets
        // (137, 0) without a request.
        Assert.Equal([(0, 0), (0, 100), (100, 37), (137, 0)], received);
        Assert.Empty(m_Requests);
        Assert.Equal(120, m_Board.GetEntryByID<TrophyLeaderboardUser>("u120")!.Rank);
        Assert.Null(m_Board.GetEntryByRank<TrophyLeaderboardAlliance>(120));
    }

    [Fact]
    public void A_page_requested_before_clearing_is_dropped()
    {
        m_Board.GetEntries(200, static (_, _, _) => Assert.Fail("The old caller was called"));
        m_Board.Clear();
        m_Board.GetEntries(0, null);

        Respond(200, 5);
        // The late page of 5 neither fills the list nor ends it, and the request made after Clear
        // still counts as running.
        Assert.Equal((0, true, false), (m_Board.Count, m_Board.GettingEntries, m_Board.ReachedMaxEntries));
        Respond(0, 100);
        Assert.Equal((100, "u0"), (m_Board.MaxRank, m_Board.GetCachedEntries()[0]!.UniqueID));
    }

    private void Respond(int start, int length) => m_Requests.Dequeue()(
        137, [.. Enumerable.Range(start, length).Select(static rank => new TrophyLeaderboardUser { UserID = $"u{rank}", Rank = rank })]);

    private sealed class Board(Action<int, Action<int, TrophyLeaderboardUser[]?>> request)
        : TrophyLeaderboardCollection<TrophyLeaderboardUser>("", request);
}
