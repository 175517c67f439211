namespace Ironvale.Server;

/// <summary>A localized news item; the member names are those of the wire format.</summary>
/// <param name="id">Stable, because clients use it to remember what was read.</param>
/// <param name="endTime">0 for an item that does not expire.</param>
internal sealed record Article(int id, string title, string description, string image, int newsCategory, long startTime, long endTime)
{
    public const int EVENT = 0, SALE = 1, WEBSITE = 3;

    private const int SIMPLE = 0, UNIT = 2;

    public string body { get; init; } = "";

    /// <summary>The card that the item presents, or empty.</summary>
    public string characterID { get; init; } = "";

    public int priority { get; init; }
    public bool downloadImage { get; init; }
    public string externalUrl { get; init; } = "";

    public int newsType => characterID.Length > 0 ? UNIT : SIMPLE;

    public bool useEndTime => endTime > 0;
}
