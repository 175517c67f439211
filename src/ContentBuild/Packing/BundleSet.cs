/*
 * Packs assets into one file per bundle and skips those whose fingerprint matches the known state.
 * Write first packs the content bundles and notes which others they need, then writes the
 * catalogue, the sizes and the manifest, each as a bundle of its own. All go through the private
 * Write, which records them in m_States; the sizes and the manifest are made from these records,
 * so the order of the steps decides what they list. States has the form that a later run takes as
 * its known states.
 */
using System.Security.Cryptography;
using System.Text;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Packing;

/// <summary>Writes the bundles of one content set, with their manifest, sizes and catalogue. Unchanged bundles are not rewritten.</summary>
public sealed class BundleSet(string set, string folder, Dictionary<string, BundleState> known)
{
    /// <summary>Increment when the packing format changes.</summary>
    private const string FORMAT_VERSION = "3 ";

    private readonly Dictionary<string, BundleState> m_States = [];
    /// <summary>
    /// Direct needs only, by bundle; Collect follows them further.
    /// </summary>
    private readonly Dictionary<string, HashSet<string>> m_Needs = [];

    public IReadOnlyDictionary<string, BundleState> States => m_States;

    /// <returns>The number of bundles that were repacked.</returns>
    public int Write(IEnumerable<PackedAsset> assets)
    {
        var catalogue = new AssetBundleCatalogue();
        int packed = 0;
        // The fixed order keeps the catalogue the same from run to run. Within a bundle the assets
        // keep the caller's order, which is part of the fingerprint: the same assets in another
        // order are packed again.
        foreach (IGrouping<string, PackedAsset> bundle in assets.GroupBy(asset => asset.File.Bundle).OrderBy(bundle => bundle.Key, StringComparer.Ordinal))
        {
            PackedAsset[] all = [.. bundle];
            packed += Pack(bundle.Key, all);
            foreach (PackedAsset asset in all)
                catalogue.Add(asset.File.Name, bundle.Key);
            // Bundles of other sets are left out, so the manifest names dependencies within this
            // set only.
            m_Needs[bundle.Key] =
            [
                .. all.SelectMany(asset => asset.Needs).Select(need => need.File.Bundle)
                    .Where(need => need != bundle.Key && need != PackedNames.RESOURCES && PackedNames.SetOf(need) == set),
            ];
        }

        WriteRecord(AssetBundleUtil.GetCatalogueAssetName(set), Nrbf.Write(catalogue));
        // At this point m_States holds the content bundles and the catalogue, so the sizes list
        // neither themselves nor the manifest. The manifest, written last, lists the sizes as
        // well, but not itself.
        WriteRecord(AssetBundleUtil.GetSizesAssetName(set), Nrbf.Write(m_States.ToDictionary(state => state.Key, state => (ulong)state.Value.Size)));
        WriteManifest();
        return packed;
    }

    /// <summary>Returns a bundle and its direct and indirect dependencies.</summary>
    public IEnumerable<string> WithDependencies(string bundle)
    {
        HashSet<string> found = [];
        Collect(bundle, found);
        return found;
    }

    private void Collect(string bundle, HashSet<string> found)
    {
        // A bundle that was already found ends the descent, so two bundles that need each other
        // don't recurse forever. The starting bundle is part of the result, and the manifest
        // removes it again.
        if (!found.Add(bundle))
            return;
        foreach (string need in m_Needs.GetValueOrDefault(bundle) ?? [])
            Collect(need, found);
    }

    /// <returns>1 if it was repacked, otherwise 0.</returns>
    public int Pack(string name, PackedAsset[] assets) => Write(name, Fingerprint(assets), target => BundleWriter.Write(target, name, assets));

    private int Write(string name, string fingerprint, Action<Stream> pack)
    {
        string path = Path.Combine(folder, name);
        fingerprint = FORMAT_VERSION + fingerprint;
        // The file must still exist, since the known state alone doesn't prove that. An unchanged
        // bundle keeps its old hash and size without being read.
        if (known.TryGetValue(name, out BundleState? state) && state.Fingerprint == fingerprint && File.Exists(path))
        {
            m_States[name] = state;
            return 0;
        }

        SafeFile.Write(path, pack);
        using FileStream packed = File.OpenRead(path);
        // Hash and size come from the finished file, so this has to follow the write.
        m_States[name] = new BundleState { Fingerprint = fingerprint, Hash = BundleCache.HashOf(packed), Size = packed.Length };
        return 1;
    }

    private void WriteRecord(string asset, byte[] record)
    {
        // The bundle's name is in lower case, while the asset inside keeps its own.
        string name = asset.ToLowerInvariant();
        Write(name, BundleCache.HashOf(record), target => BundleWriter.Write(target, name, asset + ".bytes", record));
    }

    private void WriteManifest()
    {
        // The needs are sorted because a set promises no order, and another order would change the
        // manifest's bytes and so its fingerprint.
        byte[] manifest = BundleManifest.Write(m_States.ToDictionary(
            state => state.Key, state => new BundleManifest.Entry
            {
                Hash = state.Value.Hash,
                Needs = [.. WithDependencies(state.Key).Where(need => need != state.Key).Order(StringComparer.Ordinal)],
            }));
        string name = AssetBundleUtil.GetManifestBundleName(set);
        Write(name, BundleCache.HashOf(manifest), target => BundleWriter.Write(target, name, BundleManifest.ASSET + ".manifest", manifest));
    }

    /// <summary>
    /// Versions stand in for the bytes, so an unchanged bundle is recognised without making its
    /// assets. Needed assets count by name only: new bytes in one of them don't cause this bundle
    /// to be repacked, but a new name does.
    /// </summary>
    private static string Fingerprint(PackedAsset[] assets)
    {
        var text = new StringBuilder();
        foreach (PackedAsset asset in assets)
            text.Append(asset.File.File).Append('\n')
                .Append(asset.File.Version).Append('\n').AppendJoin(',', asset.Needs.Select(need => need.File.Name)).Append('\n');
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }
}
