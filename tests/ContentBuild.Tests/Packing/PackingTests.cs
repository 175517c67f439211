/*
 * Packs a small content folder into bundles and checks the number of bundles written, the
 * manifest, the catalogue and the reported problems. The constructor writes three files that form
 * a chain, Tug to Lamp to Blink, each in a bundle folder of its own. Tests change a file through
 * Write and call Pack, which carries the bundle states from one run to the next in m_Known.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.ContentBuild.Packing;
using Ironvale.Engine;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Tests;

[Collection(nameof(Host))]
public sealed class PackingTests : IDisposable
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory().FullName;
    private readonly List<Problem> m_Problems = [];
    private Dictionary<string, BundleState> m_Known = [];

    public PackingTests()
    {
        Write("bundles/ships/Tug.json", """{ "template": "Tug", "children": [ { "template": "Lamp" } ] }""");
        Write("bundles/parts/small/Lamp.json", """{ "template": "Lamp", "components": [ { "type": "Animator", "Asset": "Blink" } ] }""");
        Write("bundles/motion/Blink.json", """{ "animator": "Blink", "layers": [ { "states": [ { "name": "On" } ] } ] }""");
        Host.Start(new HostOptions { Headless = true });
    }

    [Fact]
    public void The_manifest_lists_each_bundles_dependencies()
    {
        Assert.Equal(3, Pack());
        BundleManifest manifest = AssetBundle.Open(PathOf("AndroidABM"))!.Load<BundleManifest>(BundleManifest.ASSET)!;
        // Tug names only Lamp; motion is listed because Lamp in turn uses Blink, so dependencies
        // are followed through.
        Assert.Equal(["motion", "parts/small"], manifest.AllDependencies("ships"));
        Assert.Equal(BundleCache.HashOf(File.ReadAllBytes(PathOf("ships"))), manifest.Hash("ships"));

        byte[] record = AssetBundle.Open(PathOf("androidabmcatalogue"))!.Load<RawAsset>("AndroidABMCatalogue")!.Bytes;
        Assert.True(Nrbf.Read<AssetBundleCatalogue>(record).TryGetBundleName("Lamp", out string bundle));
        Assert.Equal("parts/small", bundle);
    }

    [Fact]
    public void Only_changed_bundles_are_packed_again()
    {
        Pack();
        Assert.Equal(0, Pack());
        Write("bundles/motion/Blink.json", """{ "animator": "Blink", "layers": [ { "states": [ { "name": "Off" }, { "name": "On" } ] } ] }""");
        // Only motion is written: ships and parts/small depend on it, yet their own content is the
        // same.
        Assert.Equal(1, Pack());
    }

    [Fact]
    public void A_missing_asset_is_reported_where_it_is_referenced()
    {
        Write("bundles/ships/Tug.json", "{ \"template\": \"Tug\",\n  \"children\": [ { \"template\": \"Lump\" } ] }");
        Pack();
        Assert.Equal(Problem.At("bundles/ships/Tug.json", 2, "There is no template \"Lump\""), Assert.Single(m_Problems));
    }

    [Fact]
    public void A_failure_to_generate_an_asset_is_reported_at_its_source()
    {
        // The loop throws in its only pass, and Parallel.For wraps that in an AggregateException.
        // The conditional merely gives the lambda a result.
        var file = new AssetFile(
            "sounds", "Sounds.bank", "1", () => Parallel.For(0, 1, _ => throw new InvalidDataException("The horn is stuck")).IsCompleted ? [] : [])
            {
                Source = "sounds",
            };
        // The message carries the inner exception's text, not the wrapper's, after the file's
        // Source.
        Assert.Equal("sounds:1: The horn is stuck", Assert.Throws<ContentException>(() => new BuildCache(m_Folder).Get(file)).Message);
    }

    public void Dispose()
    {
        Host.Dispose();
        Directory.Delete(m_Folder, recursive: true);
    }

    private int Pack()
    {
        var made = new BuildCache(Path.Combine(m_Folder, "made"));
        var packed = new PackedContent(new FolderSource().Find(m_Folder, m_Folder).Select(file => new PackedAsset(file, made)), m_Problems);
        packed.ReadAll();
        var set = new BundleSet(PackedNames.GAME_SET, Path.Combine(m_Folder, "out"), m_Known);
        int count = set.Write(packed.All);
        // Kept for the next Pack, whose BundleSet starts from these states and can so tell that
        // nothing has changed.
        m_Known = set.States.ToDictionary();
        return count;
    }

    private string PathOf(string bundle) => Path.Combine(m_Folder, "out", bundle);

    private void Write(string file, string text) => SafeFile.Write(Path.Combine(m_Folder, file), text);
}
