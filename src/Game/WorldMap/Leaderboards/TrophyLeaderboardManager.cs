/*
 * Keeps the trophy collections in one shared instance, so that their cached pages can outlast a
 * screen. The instance is made on the first read of Instance and forgotten when the host resets,
 * after which the next read starts with empty collections.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>Owns the four trophy leaderboards.</summary>
public sealed class TrophyLeaderboardManager
{
    private static TrophyLeaderboardManager? s_Instance;

    /// <summary>
    /// GetAllCollections keeps this order, and LeaderboardScreen opens on the first element of its
    /// list.
    /// </summary>
    private readonly LeaderboardEntryCollection[] m_LeaderboardCollections =
    [
        new TrophyLeaderboardUserCollection(),
        new TrophyLeaderboardUserCollectionPvpTier(),
        new TrophyLeaderboardUserCollectionRegion(),
        new TrophyLeaderboardAllianceCollection(),
    ];

    static TrophyLeaderboardManager() => Host.OnReset(static () => s_Instance = null);

    public static TrophyLeaderboardManager Instance => s_Instance ??= new TrophyLeaderboardManager();

    /// <summary>In the order of their tabs.</summary>
    public List<LeaderboardEntryCollection> GetAllCollections() => [.. m_LeaderboardCollections];

    /// <summary>
    /// Compares exact types, so asking for a base class such as LeaderboardEntryCollection gives
    /// null.
    /// </summary>
    public LeaderboardEntryCollection? GetCollection(Type type) => Array.Find(m_LeaderboardCollections, board => board.GetType() == type);

    public T? GetCollection<T>()
        where T : LeaderboardEntryCollection => GetCollection(typeof(T)) as T;

    public bool TryGetCollection(Type type, [NotNullWhen(true)] out LeaderboardEntryCollection? collection)
    {
        collection = GetCollection(type);
        return collection != null;
    }

    public bool TryGetCollection<T>([NotNullWhen(true)] out T? collection)
        where T : LeaderboardEntryCollection
    {
        collection = GetCollection<T>();
        return collection != null;
    }
}
