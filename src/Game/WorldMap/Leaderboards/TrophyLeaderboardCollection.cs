namespace Ironvale.Game;

/// <summary>Base class for the leaderboards that rank by trophies.</summary>
/// <param name="titleKey">The text key of its tab.</param>
/// <param name="request">Requests the page at an index; its callback receives the total count and the page.</param>
public abstract class TrophyLeaderboardCollection<T>(string titleKey, Action<int, Action<int, T[]?>> request) : LeaderboardEntryCollection
    where T : class, ILeaderboardEntry, ScrollBox2DataSource
{
    public override string ID => GetType().Name;

    public override string LocalizedName => LocUtil.Localize(titleKey);

    public override List<ScrollBox2DataSource> CreateScrollBoxData(IEnumerable<ILeaderboardEntry?> entries) => [.. entries.OfType<T>()];

    protected override void GetEntriesInternal(int startIndex, GetEntriesDelegate onComplete) => request(
        startIndex, (total, entries) => onComplete(startIndex, total, entries ?? throw new InvalidDataException($"{ID} received no list")));
}
