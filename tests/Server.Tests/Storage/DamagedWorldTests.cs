/*
 * Damages a folder with SmallWorld's data, lets a server or a repair work on it and checks what
 * each player still has. The fixture is built once for the class, while each test case gets a
 * folder of its own, which Dispose deletes. Beside the database at m_Path lie .copy1 with
 * yesterday's state and .crashed with its -wal, which together hold today's. The names in
 * s_Damages become the cases of the first test, and each entry does its damage to the path it is
 * given.
 */
using Dapper;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server.Tests;

/// <summary>Whatever happens to the database, players keep their accounts, lose at most a day, and are told only if they lost something.</summary>
public sealed class DamagedWorldTests : IClassFixture<SmallWorld>, IDisposable
{
    /// <summary>
    /// The size of a database page in bytes. SmallWorld.FindState counts in the same unit, and
    /// Clear relies on that.
    /// </summary>
    private const int PAGE = 4096;

    private static readonly Dictionary<string, Action<string>> s_Damages = new()
    {
        ["missing"] = File.Delete,
        ["missing, with a copy of an older version"] = static path =>
        {
            // Leaves the copy only under the name .daily, so the recovery must look for that name
            // too.
            File.Move(path + ".copy1", path + ".daily");
            File.Delete(path);
        },
        ["empty"] = static path => File.WriteAllBytes(path, []),
        ["not a database"] = static path => File.WriteAllText(path, new string('?', PAGE)),
        ["of another application"] = static path =>
        {
            // The old file must go first, or the statements below would change the players'
            // database instead of making a foreign one.
            File.Delete(path);
            using SqliteConnection foreign = Database.OpenFile(path);
            foreign.Execute("create table account (id integer primary key); pragma user_version = 99");
        },
        ["cut short"] = static path =>
        {
            using FileStream file = File.OpenWrite(path);
            file.SetLength(file.Length / 2);
        },
        ["with a damaged state"] = static path => Clear(path, SmallWorld.FindState(path)),
        ["half replaced"] = static path => File.Move(path, path + ".next"),
        ["after a crash"] = static path => Array.ForEach(["", "-wal"], part => File.Move(path + ".crashed" + part, path + part, overwrite: true)),
        ["copied in after a crash"] = static path =>
        {
            // Puts yesterday's database beside a write-ahead log that does not belong to it, as
            // happens when a copy is moved in by hand.
            File.Copy(path + ".copy1", path, overwrite: true);
            File.Move(path + ".crashed-wal", path + "-wal");
        },
    };

    private readonly SmallWorld m_World;
    private readonly string m_Folder, m_Path;

    public DamagedWorldTests(SmallWorld world)
    {
        m_World = world;
        m_Folder = world.Copy();
        m_Path = Database.PathIn(m_Folder);
    }

    public static TheoryData<string> Damages => [.. s_Damages.Keys];

    public void Dispose() => Directory.Delete(m_Folder, true);

    [Theory, MemberData(nameof(Damages))]
    public async Task Players_keep_their_accounts(string damage)
    {
        s_Damages[damage](m_Path);
        SmallWorld.Visit[] first = await m_World.Play(m_Folder);
        // Whoever falls back to yesterday gets one notice about it. When yesterday's copy was put
        // in place from outside, the server has lost nothing and sends none.
        int notices = damage == "copied in after a crash" ? 0 : 1;
        Assert.All(first, visit => Assert.Equal(visit.Day == SmallWorld.TODAY ? 0 : notices, visit.Notices));
        if (damage is "after a crash" or "half replaced")
            Assert.All(first, visit => Assert.Equal(SmallWorld.TODAY, visit.Day));
        if (damage == "with a damaged state")
        {
            // Only one player's state is hit, so only that player falls back a day. Even this one
            // keeps the letter and the alliance of today, which yesterday's state does not know.
            Assert.Single(first, visit => visit.Day == SmallWorld.YESTERDAY);
            Assert.All(first, visit => Assert.Equal((1, m_World.Alliance), (visit.Letters, visit.Alliance)));
        }

        PassDay(1);
        WorldCopies.Renew(m_Folder);
        // The records are compared by value, so a second start must neither lose more nor send
        // another notice.
        Assert.Equal(first, await m_World.Play(m_Folder));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Any_page_can_be_lost(bool hasCopy)
    {
        if (!hasCopy)
            File.Delete(m_Path + ".copy1");
        byte[] sound = File.ReadAllBytes(m_Path);
        for (int page = 0; page < sound.Length / PAGE; page++)
        {
            // Each round begins with the sound file, so that the damage of one page does not add
            // to that of the page before.
            File.WriteAllBytes(m_Path, sound);
            Clear(m_Path, page);
            m_World.Repair(m_Folder);
            Assert.True(WorldCheck.Passes(m_Path));
            using PreparedConnection world = Database.Open(m_Folder);
            var data = new Transaction(world);
            foreach ((string userId, _) in m_World.Players)
            {
                // Whoever has a password must find a state.
                bool hasPassword = Credentials.Of(data, userId).Length > 0;
                Player? player = PlayerStore.Load(data, userId);
                // Without a copy an account may be lost, but only as a whole: a password without a
                // state would let a player in to nothing.
                Assert.True(player != null || !hasPassword);
                // With a copy each player must still have a password and a state no older than
                // yesterday's.
                Assert.True(!hasCopy || hasPassword && SmallWorld.GetDay(player!) >= SmallWorld.YESTERDAY);
            }
        }
    }

    [Fact]
    public void The_last_good_copies_are_kept_whatever_the_clock_says()
    {
        // Each of the eight steps must add a copy, even where the clock goes back. With .copy1
        // from the fixture that makes numbers 1 to 9, of which the last seven, 3 to 9, are kept.
        foreach (int days in (int[])[1, -30, 400, 1, 1, -5, 1, 1])
        {
            PassDay(days);
            WorldCopies.Renew(m_Folder);
        }

        PassDay(1);
        // Cuts off the start of each stored state. The database is still sound for SQLite, so only
        // a look at the content can notice this.
        using (PreparedConnection world = Database.Open(m_Folder))
            world.Execute("update player set side1 = substr(side1, 2)");
        // A damaged world must not become a copy, since it would push out a good one. The list
        // below is therefore unchanged.
        Assert.Throws<InvalidDataException>(() => WorldCopies.Renew(m_Folder));
        Assert.Equal([9, 8, 7, 6, 5, 4, 3], WorldCopies.In(m_Folder).Select(copy => copy.Number));
        Assert.All(WorldCopies.In(m_Folder), copy => Assert.True(WorldCheck.Passes(copy.Path)));
    }

    [Fact]
    public async Task One_command_restores_a_copy()
    {
        // The command must refuse while a server uses the folder.
        using (SmallWorld.Start(m_Folder))
            Assert.Equal(1, Restore("1"));
        // There is no copy with this number.
        Assert.Equal(1, Restore("2"));
        // Puts back a database whose changes of today are still in its log. The restore must keep
        // both parts: .replaced1 brings today back further down.
        File.Move(m_Path + ".crashed", m_Path, overwrite: true);
        File.Move(m_Path + ".crashed-wal", m_Path + "-wal");
        Assert.Equal(0, Restore("1"));
        Assert.All(await m_World.Play(m_Folder), visit => Assert.Equal((SmallWorld.YESTERDAY, 0), (visit.Day, visit.Notices)));
        // The command takes a path as well as a number, so a restore can itself be undone.
        Assert.Equal(0, Restore(m_Path + ".replaced1"));
        Assert.All(await m_World.Play(m_Folder), visit => Assert.Equal((SmallWorld.TODAY, 0), (visit.Day, visit.Notices)));

        // Whoever goes back to an older version of the game looks for the last copy that it can read.
        File.Copy(m_Path + ".copy1", m_Path + ".copy9");
        using (SqliteConnection newer = Database.OpenFile(m_Path + ".copy9"))
            newer.Execute("pragma user_version = 99");
        // Without an argument the command passes over the unreadable copy 9 and takes the latest
        // that it can read. When asked for copy 9, it fails.
        Assert.Equal((0, 1), (Restore(), Restore("9")));

        int Restore(params string[] copy) => new ServerCommand().Parse(["restore", .. copy, "--data", m_Folder]).Invoke();
    }

    private static void Clear(string path, int page)
    {
        using FileStream file = File.OpenWrite(path);
        // Pages count from 0 here. The file is overwritten in place, so its length and the other
        // pages stay the same.
        file.Position = page * PAGE;
        file.Write(new byte[PAGE]);
    }

    /// <summary>Makes the copies older; less than 0 days turns the clock back.</summary>
    private void PassDay(int days) =>
        Array.ForEach(WorldCopies.In(m_Folder), copy => File.SetLastWriteTimeUtc(copy.Path, DateTime.UtcNow.AddDays(-days)));
}
