/*
 * Checks how a bundle gets from the cache or a server into the game, and what happens when it is
 * already open, outdated or can't be stored. Cached bundles are files named after the hash of
 * their bytes. A download makes progress only while its Update is called, so Run steps the host
 * and polls until the wanted state is reached. Tests that need a real transfer start a small local
 * server with Serve.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Ironvale.Engine.Tests;

namespace Ironvale.Game.Tests;

public sealed class BundleDownloadTests : GameTest
{
    /// <summary>
    /// Start is used only after the bundle has been written to the cache, so no server has to
    /// answer at this address.
    /// </summary>
    private const string URL = "http://127.0.0.1:9/reef";

    /// <summary>A new login may begin in the same frame in which a bundle arrives.</summary>
    [Fact]
    public void A_bundle_that_arrived_just_before_an_abort_can_be_loaded_again()
    {
        byte[] bytes = TestBundle.Pack("reef", ("Note.txt", "Coral"));
        string hash = BundleCache.HashOf(bytes);
        Files.Write("bundles/" + hash, bytes);
        AssetBundleDownload first = Start(hash);
        // The first download's Update is deliberately not called. The bundle is therefore open,
        // but the download has not taken it over when it is aborted.
        Run(() => AssetBundle.Find("reef") != null);
        first.Abort();
        AssetBundleDownload second = Start(hash);
        Run(() =>
        {
            second.Update();
            return second.IsDone;
        });
        Assert.NotNull(second.Bundle);
    }

    /// <summary>A bundle can't be opened twice, so retrying would never finish the load.</summary>
    [Fact]
    public void An_already_open_bundle_is_reused()
    {
        byte[] bytes = TestBundle.Pack("reef", ("Note.txt", "Coral"));
        string hash = BundleCache.HashOf(bytes);
        Files.Write("bundles/" + hash, bytes);
        AssetBundle open = AssetBundle.Open(bytes)!;
        AssetBundleDownload download = Start(hash);
        Run(() =>
        {
            download.Update();
            return download.IsDone;
        });
        Assert.Same(open, download.Bundle);
    }

    /// <summary>It is closed with the first mode, so the next one must open it again.</summary>
    [Fact]
    public void A_preloaded_bundle_serves_one_request()
    {
        byte[] bytes = TestBundle.Pack("reef", ("Note.txt", "Coral"));
        string hash = BundleCache.HashOf(bytes);
        Files.Write("bundles/" + hash, bytes);
        // There is no file for the second hash, and that must not keep the first from being
        // served.
        BundlePreload.Begin([hash, "gone"], []);
        for (int time = 0; time < 2; time++)
        {
            AssetBundleDownload download = Start(hash);
            Run(() =>
            {
                download.Update();
                return download.IsDone;
            });
            Assert.Equal("Coral"u8, download.Bundle!.Load<RawAsset>("Note")!.Bytes);
            // The bundle from the first pass is closed here. If the second request were given the
            // same one, its asset could not be loaded, so it has to open the cached file again.
            download.Bundle.Unload(keepObjects: false);
            BundlePreload.End();
        }
    }

    /// <summary>The server's files were replaced while the game was running, so retrying would never finish the load.</summary>
    [Fact]
    public void A_bundle_that_differs_from_the_manifest_counts_as_gone()
    {
        using TcpListener server = Serve("new"u8.ToArray());
        // The server sends bytes whose hash differs from the expected one. The download has to
        // report this as gone instead of trying again.
        var download = new AssetBundleDownload("reef", $"http://{server.LocalEndpoint}/reef", BundleCache.HashOf("old"u8.ToArray()));
        download.StartDownload();

        Run(() =>
        {
            download.Update();
            return download.IsGone;
        });

        // Run also returns when its frames are used up, so the result has to be checked again.
        Assert.True(download.IsGone);
        download.Abort();
    }

    /// <summary>The game must start all the same.</summary>
    [Fact]
    public void A_bundle_that_may_not_be_cached_can_be_used()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // Not even the administrator may create files there.
        Directory.CreateDirectory(Files.Folder);
        // The cache folder is a link to a place that refuses new files, so storing the bundle
        // fails while the download itself works. The parent folder must exist before the link can
        // be made.
        Directory.CreateSymbolicLink(Files.Resolve("bundles"), "/sys");
        byte[] bytes = TestBundle.Pack("reef", ("Note.txt", "Coral"));
        string hash = BundleCache.HashOf(bytes);
        using TcpListener server = Serve(bytes);
        var download = new AssetBundleDownload("reef", $"http://{server.LocalEndpoint}/reef", hash);
        download.StartDownload();

        Run(() =>
        {
            download.Update();
            return download.IsDone;
        });

        Assert.Equal("Coral"u8, download.Bundle!.Load<RawAsset>("Note")!.Bytes);
    }

    [Fact]
    public void Debug_mode_records_a_state_only_when_it_changes()
    {
        ABM manager = ABMs.Create("Test");
        manager.SetDebugMode(true);
        Simulate(.2);
        manager.LoadAssetAsync<RawAsset>("reef", "Note");
        Simulate(.2);
        // Debug mode is on for many frames, yet there are just two records: one from before the
        // request and one that names the asset.
        Assert.Equal([false, true], manager.GetDebugStates().Select(static state => state.Contains("reef.Note", StringComparison.Ordinal)));
        Assert.True(manager.IsRefCounted("reef"));
    }

    /// <summary>Answers one request.</summary>
    private static TcpListener Serve(byte[] file)
    {
        // Port 0 lets the system pick a free port. Listening starts before the task runs, so a
        // client that connects early waits in the queue.
        var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        _ = Task.Run(() =>
        {
            using TcpClient client = server.AcceptTcpClient();
            client.GetStream().ReadExactly(new byte[4]);
            client.GetStream().Write(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {file.Length}\r\nConnection: close\r\n\r\n"));
            client.GetStream().Write(file);
            // Closing a socket with unread input can reset the connection and lose the answer. So
            // only the sending side is closed, and the rest of the request is read until the
            // client hangs up.
            client.Client.Shutdown(SocketShutdown.Send);
            while (client.GetStream().Read(new byte[1024]) > 0)
            {
            }
        });
        return server;
    }

    private static AssetBundleDownload Start(string hash)
    {
        var download = new AssetBundleDownload("reef", URL, hash, requiresDownload: false);
        download.StartDownload();
        return download;
    }

    /// <summary>
    /// Gives up after 500 frames without failing, so the caller must assert the outcome. The short
    /// sleep gives background work time to finish between steps.
    /// </summary>
    private static void Run(Func<bool> until)
    {
        for (int frame = 0; frame < 500 && !until(); frame++)
        {
            Host.Step(FRAME);
            Thread.Sleep(1);
        }
    }
}
