using Ironvale.Engine.Tests.Bundles;

namespace Ironvale.Game.Tests.Bundles;

public sealed class BundleDownloadTests : GameTest
{
    private const string URL = "http://127.0.0.1:9/reef";

    /// <summary>A new login may begin in the very frame in which a bundle has come.</summary>
    [Fact]
    public void What_came_just_before_it_was_given_up_can_be_loaded_again()
    {
        byte[] bytes = TestBundle.Pack("reef", ("Note.txt", "Coral"));
        string hash = BundleCache.HashOf(bytes);
        Files.Write("bundles/" + hash, bytes);
        AssetBundleDownload first = Start(hash);
        Run(() => AssetBundle.IsLoaded("reef"));
        first.Abort();
        AssetBundleDownload second = Start(hash);
        Run(() =>
        {
            second.Update();
            return second.IsDone;
        });
        Assert.NotNull(second.Bundle);
    }

    private static AssetBundleDownload Start(string hash)
    {
        var download = new AssetBundleDownload("reef", URL, hash, requiresDownload: false);
        download.StartDownload();
        return download;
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
