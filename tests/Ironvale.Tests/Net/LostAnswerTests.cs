/*
 * Puts a LossyLine between game and server and checks that the game recovers from answers that
 * never arrive. Each test restarts the game with the line's address, because the base class has
 * already connected it directly.
 */
namespace Ironvale.Tests;

public sealed class LostAnswerTests : OnlineTest
{
    [Fact]
    public void A_purchase_whose_response_is_lost_is_made_once()
    {
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        LogIn();
        // The server handles the purchase each time, but the first three answers are lost. A count
        // of 0 below proves that the game kept asking.
        line.Losing = ("/store/purchase_item", 3);
        ServerInterface.PurchaseStoreItem(DBManager.Tables.Store.Get("Box")!);
        WaitForServer();
        Assert.Equal(0, line.Losing.Count);
        // This is the balance the game believes in; after the new login it must equal the
        // server's.
        long[] paid = CurrencyManager.Instance.GetCurrencies();

        int bought = 0;
        ServerInterface.GetStoreItemList(ServerTime.UtcNow, items => bought = items!.Single(static item => item.storeitem_id == "Box").cur_count);
        WaitForServer();
        LogIn();
        Assert.Equal(1, bought);
        Assert.Equal(paid, CurrencyManager.Instance.GetCurrencies());
    }

    [Fact]
    public void A_replay_whose_download_falls_silent_can_be_requested_again()
    {
        using var line = new LossyLine(Server.Address) { Trouble = ("/replay/file", Mishap.Silence) };
        RestartGame(line.Address);
        GameFlowManager.Get().Enabled = false;
        LogIn();
        ReplayDownloader store = World.Create("Replays").Add<ReplayDownloader>();
        ReplayInfo replay = store.TryGetReplayURL(7, "bo")!;
        WaitForServer();
        store.OnGetReplayURL(new GetReplayURLResponse { replay_id = 7, attacker_userid = "bo", replay_version = App.Version, url = "/replay/file/7" });

        // In small steps, because a leap of the clock leads to a new login.
        RunUntil(() =>
        {
            Pass(TimeSpan.FromSeconds(2));
            return !replay.m_Request;
        });

        // After clearing, a result that isn't null shows that the silent download no longer blocks
        // a request.
        ReplayDownloader.ClearExceptfor([]);
        Assert.NotNull(store.TryGetReplayURL(7, "bo"));
    }
}
