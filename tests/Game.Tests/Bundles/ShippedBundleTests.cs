/*
 * Checks that bundles shipped with the game can be preloaded again after an attempt was abandoned.
 * The constructor points Resources at a temporary folder whose manifest lists two bundles, of
 * which only one exists. Preload starts the work and returns once opening has been requested, and
 * Run steps the host until a given state is reached.
 */
using Ironvale.Engine.Tests;

namespace Ironvale.Game.Tests;

public sealed class ShippedBundleTests : GameTest
{
    /// <summary>
    /// Read by an initializer, so before the constructor body replaces the folder.
    /// </summary>
    private readonly string m_Before = Resources.Folder;
    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory();

    public ShippedBundleTests()
    {
        Resources.Folder = m_Folder.FullName;
        string bundles = m_Folder.CreateSubdirectory("AssetBundles").FullName;
        File.WriteAllText(Path.Combine(bundles, "intro_bundle_manifest.json"), """{ "Android": { "ABM": ["reef", "missing"] } }""");
        string packed = m_Folder.CreateSubdirectory(AssetBundleUtil.GetPackedPath("ABM")).FullName;
        File.WriteAllBytes(Path.Combine(packed, "reef"), TestBundle.Pack("reef", ("Note.txt", "Coral")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_aborted_preload_does_not_block_the_next_one(bool givesUp)
    {
        StreamingBundlesManager shipped = StreamingBundlesManager.Instance;
        if (givesUp)
        {
            Preload(shipped);
            // Abandons the attempt while its bundles are still being opened; nothing waits for it
            // to finish.
            shipped.Restart();
        }

        Preload(shipped);
        Run(() => shipped.State == PreloadState.Finished);
        Assert.True(shipped.IsBundleLoaded("reef"));
        // Assets are found regardless of case: the packed name is Note.
        Assert.True(shipped.TryGetBundleName("NOTE", out string bundle));
        Assert.Equal("reef", bundle);
        Assert.All(Problems, static problem => Assert.EndsWith("missing", problem));
        // The check above also passes on an empty list, so this one makes sure the missing bundle
        // was reported.
        Assert.NotEmpty(Problems);
    }

    public override void Dispose()
    {
        // The folder is a static setting. Left as it is, later tests would search a deleted
        // directory.
        Resources.Folder = m_Before;
        m_Folder.Delete(recursive: true);
        base.Dispose();
    }

    /// <summary>Runs until the bundles are being opened.</summary>
    private static void Preload(StreamingBundlesManager shipped)
    {
        shipped.StartPreloadingStreamingAssetBundles();
        Run(() => shipped.State == PreloadState.ReadyToComplete);
        shipped.FinishPreloadingStreamingAssetBundles();
    }

    private static void Run(Func<bool> until)
    {
        for (int frame = 0; frame < 500 && !until(); frame++)
        {
            Host.Step(FRAME);
            Thread.Sleep(1);
        }
    }
}
