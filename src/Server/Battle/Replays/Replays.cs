using System.Globalization;
using Microsoft.AspNetCore.Http;

namespace Ironvale.Server;

/// <summary>
/// Stores replays. Only the attacker of a match can upload its replay, and only once; anyone with the URL can download it.
/// </summary>
internal sealed class Replays(ServerOptions options, ServerSettings settings, Ledger ledger)
{
    private const string FOLDER = "replays";
    private const int TOKEN_LENGTH = 32;
    private const int LONGEST_VERSION = 40;

    /// <summary>The space that even the smallest file takes.</summary>
    private const int DISK_BLOCK = 4096;

    [Handles(Routes.REPLAY_UPLOAD)]
    public SaveReplayResponse Upload(Request request, UploadReplayRequest body)
    {
        int id = ReadNumber(body.replay_id);
        string version = body.replay_version;
        string userId = request.Player.UserId;
        string? defender = request.Data.First<string>(
            """
            select defender from match where id = @id and attacker = @userId and settled = 1 and stakes <> ''
                and not exists (select * from replay where match = @id)
            """,
            new { id, userId });
        if (defender == null || version.Length > LONGEST_VERSION)
            throw new Refusal("the match needs no replay");
        if (request.Replay is not { } replay || replay.DefenderId != defender)
            throw new Refusal("not a replay of that match");

        return new SaveReplayResponse { replay_id = id, filename = Store(request.Data, id, userId, version, replay.Bytes, request.Now) };
    }

    /// <summary>Stores the replay of a simulated raid and returns its id, which comes from the same counter as those of real matches.</summary>
    public int Keep(Transaction data, string attacker, string defender, FoughtRaid raid, long now)
    {
        int id = (int)data.Insert(
            "insert into match (attacker, defender, node, created, settled, snapshot, stakes) values (@attacker, @defender, '', @now, 1, '', '')",
            new { attacker, defender, now });
        Store(data, id, attacker, raid.Outcome.Version, raid.Replay, now);
        return id;
    }

    [Handles(Routes.REPLAY_DOWNLOAD)]
    public GetReplayURLResponse Find(Request request, GetReplayURLRequest body)
    {
        int id = ReadNumber(body.replay_id);
        var found = request.Data.First<Row>(
            "select token, version from replay where match = @id and attacker = @attacker", new { id, attacker = body.attacker_userid });
        return new GetReplayURLResponse
        {
            replay_id = id,
            attacker_userid = body.attacker_userid,
            url = found == null ? "" : $"/replay/file/{found.Token}",
            replay_version = found?.Version ?? "none",
        };
    }

    /// <summary>Serves a replay by its URL.</summary>
    public async Task Send(HttpContext context)
    {
        string token = context.Request.RouteValues["token"] as string ?? "";
        string path = PathOf(token);
        if (!await ledger.Run(data => data.First<int>("select count(*) from replay where token = @token", new { token }) > 0) || !File.Exists(path))
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        context.Response.ContentType = "application/octet-stream";
        await context.Response.SendFileAsync(path);
    }

    /// <summary>Deletes all replays that show the player's attacks or base.</summary>
    public void Remove(Transaction data, string userId)
    {
        foreach (string token in data.All<string>(
            "select token from replay where attacker = @userId or match in (select id from match where defender = @userId)", new { userId }))
            Delete(data, token);
    }

    /// <summary>Deletes replay files that have no database row. A new file's row may not be committed yet.</summary>
    public static async Task Clean(Ledger ledger, ServerOptions options)
    {
        var folder = new DirectoryInfo(FolderOf(options));
        if (!folder.Exists)
            return;
        DateTime newest = DateTime.UtcNow.AddHours(-1);
        HashSet<string> known = await ledger.Run(data => data.All<string>("select token from replay").ToHashSet());
        foreach (FileInfo file in folder.EnumerateFiles().Where(file => file.LastWriteTimeUtc < newest && !known.Contains(file.Name)))
            file.Delete();
    }

    private static string FolderOf(ServerOptions options) => Path.GetFullPath(Path.Combine(options.DataFolder, FOLDER));

    private static int ReadNumber(string id) =>
        int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : throw new Refusal("not a replay id");

    /// <summary>Returns the token, which is the only name that the file is known by.</summary>
    private string Store(Transaction data, int id, string attacker, string version, byte[] file, long now)
    {
        string token = Secrets.Text(TOKEN_LENGTH);
        Directory.CreateDirectory(FolderOf(options));
        SafeFile.Write(PathOf(token), file);
        data.Insert(
            "insert into replay (match, attacker, version, token, size, created) values (@id, @attacker, @version, @token, @Length, @now)",
            new { id, attacker, version, token, Length = Math.Max(file.Length, DISK_BLOCK), now });
        DropBeyondQuota(data);
        return token;
    }

    /// <summary>Whoever has stored the most gives way, so that no attacker can push out the replays of others.</summary>
    private void DropBeyondQuota(Transaction data)
    {
        while (data.First<long>("select sum(size) from replay") > settings.ReplayMegabytes * 1_000_000L)
        {
            string token = data.First<string>(
                """
                select token from replay
                where attacker = (select attacker from replay group by attacker order by sum(size) desc, min(id) limit 1)
                order by id limit 1
                """)!;
            Delete(data, token);
        }
    }

    private void Delete(Transaction data, string token)
    {
        data.Change("delete from replay where token = @token", new { token });
        data.AfterCommit(() => File.Delete(PathOf(token)));
    }

    private string PathOf(string token) => Path.Combine(FolderOf(options), token);

    private sealed class Row
    {
        public string Token { get; init; } = "";
        public string Version { get; init; } = "";
    }
}
