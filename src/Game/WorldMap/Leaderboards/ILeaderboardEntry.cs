namespace Ironvale.Game;

/// <summary>One ranked player or alliance.</summary>
public interface ILeaderboardEntry
{
    string UniqueID { get; }

    long Points { get; }

    /// <summary>0 for the first place.</summary>
    int Rank { get; }

    /// <summary>The position in the server's list, from 0.</summary>
    int Index { get; }

    string DisplayPoints { get; }

    string DisplayRank { get; }
}
