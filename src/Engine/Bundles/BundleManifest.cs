using System.Text;

namespace Ironvale.Engine;

/// <summary>Lists all bundles of a content set with their hashes and dependencies.</summary>
public sealed class BundleManifest(IReadOnlyDictionary<string, BundleManifest.Entry> bundles) : EngineObject
{
    public const string ASSET = "AssetBundleManifest";

    public sealed class Entry
    {
        public string Hash = "";

        /// <summary>Its direct and indirect dependencies.</summary>
        public string[] Needs = [];
    }

    public IEnumerable<string> Names => bundles.Keys;

    public bool Has(string name) => bundles.ContainsKey(name);

    /// <summary>Empty for a bundle that isn't listed.</summary>
    public string Hash(string name) => bundles.GetValueOrDefault(name)?.Hash ?? "";

    public string[] AllDependencies(string name) => bundles.GetValueOrDefault(name)?.Needs ?? [];

    public static BundleManifest Read(byte[] bytes) =>
        new(Json.Read<Dictionary<string, Entry>>(Encoding.UTF8.GetString(bytes)) ?? []);

    public static byte[] Write(IReadOnlyDictionary<string, Entry> bundles) => Encoding.UTF8.GetBytes(Json.Write(bundles));
}
