/*
 * Binds each setting to a fixed JSON key, so a property can be renamed here without changing the
 * data. Most addresses default to empty text, but the location of the cached pages can be null.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The addresses of the server and the content, and the settings needed to connect to them.</summary>
public class Endpoint
{
    [JsonPropertyName("assetBundleLocation")]
    public string AssetBundleLocation { get; set; } = "";

    [JsonPropertyName("gameServer")]
    public string GameServerLocation { get; set; } = "";

    [JsonPropertyName("cachedPages")]
    public string? CachedPagesLocation { get; set; }

    /// <summary>
    /// Code that uses this property gets a compiler warning, yet the serializer still reads and
    /// writes it.
    /// </summary>
    [JsonPropertyName("environment")]
    [Obsolete("The Environment value is obsolete and will be removed")]
    public string? Environment { get; set; }

    [JsonPropertyName("useEncryption")]
    public bool UseEncryption { get; set; }

    /// <summary>
    /// This key and the next have underscores, unlike those above, so no single naming policy could
    /// replace the attributes.
    /// </summary>
    [JsonPropertyName("version_expired")]
    public bool VersionExpired { get; set; }

    [JsonPropertyName("maintenance_mode")]
    public bool MaintenanceMode { get; set; }

    [JsonPropertyName("elogs")]
    public bool ELogs { get; set; }

    [JsonPropertyName("privacyPolicyUrl")]
    public string PrivacyPolicyURL { get; set; } = "";

    [JsonPropertyName("termsUrl")]
    public string TermsURL { get; set; } = "";

    [JsonPropertyName("storePageUrl")]
    public string StorePageURL { get; set; } = "";
}
