namespace Ironvale.Server;

/// <summary>A part of the real world that simulated players come from.</summary>
/// <param name="Code">As clients report it.</param>
/// <param name="Language">One of <see cref="Languages.Codes"/>.</param>
internal sealed record Region(string Code, string Language, int HoursFromUtc)
{
    public static IReadOnlyList<Region> All { get; } =
    [
        new("US", "en", -6), new("GB", "en", 0), new("FR", "fr", 1), new("DE", "de", 1),
        new("KR", "ko", 9), new("JP", "ja", 9), new("CN", "zh-CN", 8), new("MX", "es-US", -6),
    ];

    /// <summary>One of the regions that speak a language; the same key always gives the same one.</summary>
    public static Region OfLanguage(string language, int key) =>
        new Chance()[key].Pick([.. All.Where(region => region.Language[..2] == language[..2])]);

    /// <summary>The region of that code or, for any other code, always the same one; no real player is without simulated neighbours.</summary>
    public static Region StandIn(string code) => All.FirstOrDefault(region => region.Code == code) ?? new Chance()[code].Pick(All);
}
