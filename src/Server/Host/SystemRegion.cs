using System.Globalization;

namespace Ironvale.Server;

/// <summary>Determines this computer's region from its own settings, without any external service.</summary>
internal static class SystemRegion
{
    private const string UNKNOWN = "ZZ", INVARIANT = "IV";

    public static object Describe()
    {
        string region = Find();
        return new
        {
            status = "success",
            countryCode = region,
            country = region,
            region,
            regionName = region,
            city = "",
            timezone = TimeZoneInfo.Local.Id,
            query = "127.0.0.1",
            isp = "",
            zip = "",
            lat = 0.0,
            lon = 0.0,
            @as = "",
        };
    }

    /// <summary>Globalization is invariant here, so the system's language setting is read directly.</summary>
    private static string Find()
    {
        string language = Environment.GetEnvironmentVariable("LC_ALL") ?? Environment.GetEnvironmentVariable("LANG") ?? "";
        string[] parts = language.Split('.')[0].Split('_', '-');
        string region = parts.Length > 1 ? parts[1] : RegionInfo.CurrentRegion.TwoLetterISORegionName;
        return region is { Length: 2 } and not INVARIANT && region.All(char.IsAsciiLetter) ? region.ToUpperInvariant() : UNKNOWN;
    }
}
