/*
 * Checks the database and the ledger at their limits: a full disk, a write-protected file and a
 * file of an older version. Each test has its own temporary folder, which Dispose deletes.
 */
using Dapper;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server.Tests;

public sealed class LedgerTests : IDisposable
{
    private const string SMALL = "insert into meta values (@name, 'x')";
    /// <summary>
    /// One million random bytes become two million hex digits, far more than the 20 spare pages of
    /// the test below can hold.
    /// </summary>
    private const string LARGE = "insert into meta values (@name, hex(randomblob(1000000)))";

    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-ledger-").FullName;

    public void Dispose() => Directory.Delete(m_Folder, true);

    /// <summary>Clients retry work that could not be stored; any other error would log their players out.</summary>
    [Fact]
    public async Task Work_that_hits_a_full_disk_can_be_retried_and_does_not_block_others()
    {
        PreparedConnection connection = Database.Open(m_Folder);
        // Stands in for a full disk. The limit belongs to the connection and not to the file, so
        // it must be set on the one that the ledger uses.
        connection.Execute($"pragma max_page_count = {connection.ExecuteScalar<int>("pragma page_count") + 20}");
        using var log = new ServerLog(m_Folder, null);
        using var ledger = new Ledger(connection, new HttpContextAccessor(), log);

        // The index serves as the row's name. The works are handed in without waiting in between,
        // so the large one can share a transaction with its neighbours.
        Task<int>[] works = [.. ((string[])[SMALL, LARGE, SMALL, SMALL]).Select((sql, name) => ledger.Run(data => data.Change(sql, new { name })))];
        await Assert.ThrowsAsync<StorageException>(() => works[1]);
        // Only waits until the works have ended. The empty continuation keeps the failure, which
        // is already checked, from being thrown again.
        await Task.WhenAll(works).ContinueWith(_ => { });
        Assert.Equal(1, await ledger.Run(data => data.Change(SMALL, new { name = "later" })));
        int stored = await ledger.Run(data => data.First<int>("select count(*) from meta"));
        // Small works may fail along with the large one, so the test does not expect three
        // successes. It demands that each reported success has stored exactly one row, besides
        // "later".
        Assert.Equal(1 + works.Count(work => work.IsCompletedSuccessfully), stored);
    }

    /// <summary>Otherwise the server would run and refuse every request.</summary>
    [Fact]
    public void A_write_protected_database_is_reported_at_the_start()
    {
        // An administrator may write all the same.
        if (Environment.IsPrivilegedProcess)
            return;
        Database.Open(m_Folder).Dispose();
        string path = Database.PathIn(m_Folder);
        File.SetAttributes(path, FileAttributes.ReadOnly);
        Assert.Throws<UnauthorizedAccessException>(() => WorldFile.Recover(m_Folder, path + ".damaged"));
        // Lifts the protection again, since Windows would not let Dispose delete a read-only file.
        File.SetAttributes(path, FileAttributes.Normal);
    }

    [Fact]
    public void An_older_database_is_copied_and_migrated()
    {
        using (SqliteConnection old = Database.Open(m_Folder))
        {
            // Turns a current database into one of version 1 by undoing changes to its tables and
            // indexes. The version number makes the next Open migrate it.
            old.Execute(
                """
                insert into meta values ('kept', 'x');
                drop index mail_read_reader;
                drop table event_contribution;
                drop index event_score_of_player;
                alter table event_score drop column settled;
                alter table event_score add column alliance_id integer;
                alter table alliance drop column agenda; pragma user_version = 1
                """);
        }

        // The second start must find nothing left to do, which is why there is just one .v1 copy
        // in the end.
        for (int start = 0; start < 2; start++)
        {
            using SqliteConnection world = Database.Open(m_Folder);
            // The sum is 2 if the one row of meta has survived and the dropped index is back.
            Assert.Equal(
                2, world.ExecuteScalar<int>("select (select count(*) from meta) + (select count(*) from sqlite_master where name = 'mail_read_reader')"));
        }

        Assert.Single(Directory.GetFiles(m_Folder, "*.v1"));
    }
}
