/*
 * Holds the bundle version and the maintenance flag, 0 and false if absent.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class GameStatus
{
    [JsonPropertyName("bundle_version")]
    public int BundleVersion { get; set; }

    [JsonPropertyName("maintenance_mode")]
    public bool MaintenanceMode { get; set; }
}
