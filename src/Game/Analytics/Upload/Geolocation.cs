/*
 * Holds the region lookup's response and copies it into a record under the keys that the uploaded
 * data uses.
 */
namespace Ironvale.Game;

/// <summary>The response of the region lookup.</summary>
public sealed class Geolocation
{
    public string? status;
    /// <summary>
    /// Sent as it stands until a lookup succeeds; the other texts are null until then.
    /// </summary>
    public string countryCode = "N/A";
    public string? query;
    public string? timezone;
    public string? region;
    public string? regionName;
    public string? country;
    public string? city;
    public string? @as;
    public string? isp;
    public double lon;
    public double lat;
    public string? zip;

    /// <summary>
    /// Values that are null are written too, so each record gets all twelve keys.
    /// </summary>
    public void WriteTo(AnalyticsPayload record)
    {
        record["country_code"] = countryCode;
        record["ip_address"] = query;
        record["timezone"] = timezone;
        record["region"] = region;
        record["regionname"] = regionName;
        record["country"] = country;
        record["city"] = city;
        record["geo_as"] = @as;
        record["isp"] = isp;
        record["lon"] = lon;
        record["lat"] = lat;
        record["zip"] = zip;
    }
}
