namespace Ironvale.Tests;

public sealed class LostAnswerTests : OnlineTest
{
    [Fact]
    public void A_purchase_whose_response_is_lost_is_made_once()
    {
        using var line = new LossyLine(Server.Address);
        RestartGame(line.Address);
        LogIn();
        line.Losing = ("/store/purchase_item", 3);
        ServerInterface.PurchaseStoreItem(DBManager.Tables.Store.Get("Box")!);
        WaitForServer();
        Assert.Equal(0, line.Losing.Count);
        long[] paid = CurrencyManager.Instance.GetCurrencies();

        int bought = 0;
        ServerInterface.GetStoreItemList(ServerTime.UtcNow, items => bought = items!.Single(static item => item.storeitem_id == "Box").cur_count);
        WaitForServer();
        LogIn();
        Assert.Equal(1, bought);
        Assert.Equal(paid, CurrencyManager.Instance.GetCurrencies());
    }
}
