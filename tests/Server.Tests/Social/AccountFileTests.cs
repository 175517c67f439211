using Ironvale.ServerBench;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server.Tests;

public class AccountFileTests : ServerTest
{
    [Fact]
    public async Task An_account_can_be_exported_reset_and_imported()
    {
        ScriptedPlayer player = NewPlayer();
        long[] first = Currency((await player.Login()).GetProperty("user").GetProperty("currency"));
        await player.Send("/store/purchase_item", new { id = "Box" });
        long[] saved = await LoginAgain();
        string file = Path.Combine(Folder, "account.json");
        using PreparedConnection world = Database.Open(Folder);

        AccountFiles.Export(world, player.UserId, file);
        AccountFiles.Reset(world, player.UserId, new DesignTables(new SmallDesign(), Assert.Fail), ServerSettings.Load(null));
        Assert.Equal(first, await LoginAgain());

        AccountFiles.Import(world, file);
        Assert.Equal(saved, await LoginAgain());

        async Task<long[]> LoginAgain() => Currency((await player.Login()).GetProperty("user").GetProperty("currency"));
    }
}
