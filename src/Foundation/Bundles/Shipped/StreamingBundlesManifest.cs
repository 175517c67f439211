/*
 * Maps the JSON list of shipped bundles to one dictionary per platform, from manager name to
 * bundle names. StreamingBundlesManager takes the names from GetBundleNames and passes each to
 * FindManager to learn its folder.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>The bundles that ship with the program, by platform and manager.</summary>
public sealed class StreamingBundlesManifest
{
    [JsonPropertyName("iOS")]
    public Dictionary<string, string[]>? iOS { get; set; }

    [JsonPropertyName("Android")]
    public Dictionary<string, string[]>? Android { get; set; }

    [JsonPropertyName("Windows")]
    public Dictionary<string, string[]>? Windows { get; set; }

    /// <summary>
    /// The default holds when the JSON leaves the property out, as with the Android limit below.
    /// </summary>
    [JsonPropertyName("maxIosSize")]
    public float MaxIosSize { get; set; } = 60;

    [JsonPropertyName("maxAndroidSize")]
    public float MaxAndroidSize { get; set; } = 50;

    [JsonPropertyName("failOversizeBuilds")]
    public bool FailOversizeBuilds { get; set; }

    public static StreamingBundlesManifest? FromJson(string text) => Json.Read<StreamingBundlesManifest>(text);

    /// <summary>Bundle names by manager; an unknown platform counts as Windows.</summary>
    public Dictionary<string, string[]>? GetPlatformBundles(string platform) => platform switch
    {
        nameof(Android) => Android,
        nameof(iOS) => iOS,
        _ => Windows,
    };

    public Dictionary<string, string[]>? GetCurrentPlatformBundles() => GetPlatformBundles(App.Platform);

    /// <summary>
    /// Expects a name from GetBundleNames: First throws if no manager lists it. If several do, the
    /// first one found counts.
    /// </summary>
    public string FindManager(string bundle) => GetCurrentPlatformBundles()!.First(manager => manager.Value?.Contains(bundle) == true).Key;

    /// <summary>
    /// A missing platform section or a null list counts as empty. Names listed under several
    /// managers are repeated.
    /// </summary>
    public IEnumerable<string> GetBundleNames() => (GetCurrentPlatformBundles() ?? []).Values.SelectMany(static names => names ?? []);
}
