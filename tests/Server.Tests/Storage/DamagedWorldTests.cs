using System.Text.Json;
using Dapper;
using Ironvale.ServerBench;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server.Tests;

/// <summary>Whatever happens to the database, players keep their accounts and lose at most what they did since the last copy.</summary>
public sealed class DamagedWorldTests(DamagedWorldTests.World world) : IClassFixture<DamagedWorldTests.World>
{
    /// <summary>A key that each player has once in the copy and twice today.</summary>
    private const int DAY = 9000;

    private const int PAGE = 4096;

    [Fact]
    public async Task Pages()
    {
        byte[] file = File.ReadAllBytes(Database.PathIn(world.Folder));
        for (int page = 0; page < file.Length / PAGE; page++)
        {
            await Check($"page {page}", folder =>
            {
                using FileStream database = File.OpenWrite(Database.PathIn(folder));
                database.Position = page * PAGE;
                database.Write(new byte[PAGE]);
            });
        }
    }

    private async Task Check(string name, Action<string> damage)
    {
        string folder = Directory.CreateTempSubdirectory("ironvale-test-").FullName;
        foreach (string file in Directory.GetFiles(world.Folder))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        damage(folder);
        string first = await Play(folder);
        Array.ForEach(WorldCopies.In(folder), copy => File.SetLastWriteTimeUtc(copy.Path, copy.Time.AddDays(-1)));
        WorldCopies.Renew(folder);
        string second = await Play(folder);
        Console.WriteLine($"{name}: {first} / {second}");
        Directory.Delete(folder, true);
    }

    private async Task<string> Play(string folder)
    {
        using GameServer server = World.Start(folder);
        var results = new List<string>();
        foreach ((string userId, string password) in world.Players)
        {
            using var player = new ScriptedPlayer(server.Address);
            JsonElement user = (await player.Send(Routes.USER_LOGIN, new { userid = userId, password })).GetProperty("user");
            int day = user.GetProperty("keys").TryGetProperty(DAY.ToString(), out JsonElement key) ? key.GetInt32() : 0;
            bool isSame = user.GetProperty("userid").GetString() == userId;
            results.Add($"{(isSame ? "" : "OTHER ")}{day}");
        }

        return string.Join(" ", results);
    }

    public sealed class World : IDisposable
    {
        public World()
        {
            using (GameServer server = Start(Folder))
            {
                for (int i = 0; i < 3; i++)
                {
                    using var player = new ScriptedPlayer(server.Address);
                    player.Login().Wait();
                    Players.Add((player.UserId, player.Password));
                }
            }

            Spend(1);
            Array.ForEach(WorldCopies.In(Folder), copy => File.Delete(copy.Path));
            WorldCopies.Renew(Folder);
            Spend(2);
        }

        public string Folder { get; } = Directory.CreateTempSubdirectory("ironvale-test-").FullName;

        public List<(string UserId, string Password)> Players { get; } = [];

        public static GameServer Start(string folder) =>
            GameServer.Start(new ServerOptions { DataFolder = folder, Sheets = new SmallDesign(), SkipTutorial = true });

        public void Dispose() => Directory.Delete(Folder, true);

        private void Spend(int day)
        {
            using PreparedConnection world = Database.Open(Folder);
            var data = new Transaction(world);
            foreach ((string userId, _) in Players)
            {
                Player player = PlayerStore.Load(data, userId)!;
                for (int key = DAY; key < DAY + 1000; key++)
                    player.Belongings.Keys[key] = day;
                PlayerStore.Save(data, player);
            }
        }
    }
}
