namespace Ironvale.Server;

/// <summary>Determines this computer's region from its own settings, without any external service.</summary>
internal static class SystemRegion
{
    private const string UNKNOWN = "ZZ";

    public static Geolocation Describe()
    {
        string region = Find();
        return new Geolocation
        {
            status = "success",
            countryCode = region,
            country = region,
            region = region,
            regionName = region,
            city = "",
            timezone = TimeZoneInfo.Local.Id,
            query = "127.0.0.1",
            isp = "",
            zip = "",
            @as = "",
        };
    }

    /// <summary>A script may stand between language and region ("zh-hant-tw").</summary>
    private static string Find() =>
        SystemLocale.Name.Split('-').Skip(1).FirstOrDefault(static part => part.Length == 2 && part.All(char.IsAsciiLetter))?.ToUpperInvariant() ?? UNKNOWN;
}
