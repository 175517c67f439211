/*
 * Runs one headquarters upgrade through the server interface and spends a speed-up item on it
 * twice. The first use comes while the job runs, right after a completion check for a different
 * building, and costs one item. The second comes after the server clock has passed the build time,
 * so the item is given back and the count stays where it was.
 */
namespace Ironvale.Tests;

public sealed class SpeedUpTests : OnlineTest
{
    [Fact]
    public void A_speed_up_applies_although_another_job_ends_and_is_refunded_when_too_late()
    {
        LogIn();
        ServerInterface.GiveAllItems();
        WaitForServer();
        LogIn();
        ServerInterface server = ServerInterface.Get()!;
        PlayerBuilding headquarters = PlayerData.GetPlayerBaseData().GetBuildingByName("BBuild_HQ")!;
        PlayerBuilding other = PlayerData.GetPlayerBaseData().GetBuildings().First(building => building != headquarters);
        ItemData item = DBManager.Tables.Items.GetValues().First(static item => item.ClassType == ClassType.Speedup);
        ItemCollection items = PlayerWallet.Get()!.GetItems();
        int owned = items.Quanitity(item);

        headquarters.UpgradeBuilding();
        headquarters.BeginConstruction();
        server.StartUpgrade(headquarters, headquarters.GetData().m_FullName);
        server.VerifyCompletion(other);
        Use();
        Assert.Equal(owned - 1, items.Quanitity(item));
        // The build time is in minutes, so it is turned into seconds; one second is allowed for
        // rounding before the item's seconds come off.
        Assert.InRange(headquarters.GetConstructionTime(), 0, (headquarters.GetData().m_BuildTime * 60) + 1 - item.Value);

        Server.MoveClock(TimeSpan.FromMinutes(headquarters.GetData().m_BuildTime));
        Use();
        Assert.Equal(owned - 1, items.Quanitity(item));

        void Use()
        {
            items.Remove(item.ID, "speedup", 1);
            server.SpeedUpBuilding(headquarters, item, 0);
            WaitForServer();
        }
    }
}
