/*
 * Holds the result of a region lookup; countryCode stays "N/A" if absent, while the other texts
 * stay null.
 */
namespace Ironvale.Messages;

/// <summary>The response of the region lookup.</summary>
public class Geolocation
{
    public string? status;
    public string countryCode = "N/A";
    public string? query;
    public string? timezone;
    public string? region;
    public string? regionName;
    public string? country;
    public string? city;
    /// <summary>
    /// The @ only escapes the C# keyword; the JSON name is "as".
    /// </summary>
    public string? @as;
    public string? isp;
    public double lon;
    public double lat;
    public string? zip;
}
