namespace Ironvale.Server;

/// <summary>
/// Keeps the players of recent requests in memory, because reading their state from JSON takes longer than most requests. A player is only
/// reused if the database still holds exactly that state. Only used on the ledger's thread.
/// </summary>
internal sealed class PlayerCache
{
    private const int LARGEST = 2000;

    private readonly Dictionary<string, Player> m_Players = [];

    /// <summary>A request that fails leaves a half-changed player behind, so this one is gone until it is kept again.</summary>
    public Player Take(Transaction data, string userId)
    {
        m_Players.Remove(userId, out Player? known);
        return PlayerStore.Load(data, userId, known)!;
    }

    /// <summary>Call once the player is saved and will not be changed any more.</summary>
    public void Keep(Player player)
    {
        if (m_Players.Count >= LARGEST)
            m_Players.Clear();
        m_Players[player.UserId] = player;
    }
}
