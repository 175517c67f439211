/*
 * Offers the copying of a location into a record as an extension member: each field is assigned to
 * a fixed key, which replaces a value already stored there, and null fields are written as null.
 */
namespace Ironvale.Game;

/// <summary>Adds the player's region to usage records.</summary>
public static class GeolocationExtensions
{
    extension(Geolocation geolocation)
    {
        public void WriteTo(AnalyticsPayload record)
        {
            record["country_code"] = geolocation.countryCode;
            record["ip_address"] = geolocation.query;
            record["timezone"] = geolocation.timezone;
            record["region"] = geolocation.region;
            record["regionname"] = geolocation.regionName;
            record["country"] = geolocation.country;
            record["city"] = geolocation.city;
            record["geo_as"] = geolocation.@as;
            record["isp"] = geolocation.isp;
            record["lon"] = geolocation.lon;
            record["lat"] = geolocation.lat;
            record["zip"] = geolocation.zip;
        }
    }
}
