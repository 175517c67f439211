using System.Globalization;

namespace Ironvale.Server;

/// <summary>Handles creating, viewing, joining and leaving alliances.</summary>
internal sealed class Alliances(
    DesignTables tables, ServerSettings settings, Arrivals arrivals, Departures departures, AllianceLife life, TaskBook tasks)
{
    private const int SHORTEST_NAME = 3;
    private const int LONGEST_NAME = 20;
    private const int LONGEST_DESCRIPTION = 150;
    private const string FORBIDDEN = "/\"\\";

    /// <summary>The fillers of the Korean script and the empty Braille pattern, which count as letters or symbols.</summary>
    private const string BLANK_LETTERS = "\u115F\u1160\u2800\u3164\uFFA0";

    /// <summary>Returns id 0 and charges nothing if the alliance cannot be created.</summary>
    [Handles(Routes.ALLIANCE_CREATE)]
    public object Create(Request request)
    {
        Fields body = request.Body;
        string name = body.Text("name").Trim();
        int faction = body.Int("faction");
        bool allowed = request.Player.AllianceId == null
            && faction is 0 or 1
            && HasKnownBannerAndLanguage(body)
            && IsNameFree(request.Data, name, 0)
            && IsAllowed(ReadDescription(body), 0, LONGEST_DESCRIPTION);
        if (!allowed || !Payment.Take(tables, request.Player, "alliance founded", false, (CurrencyType.HardCurrency, tables.GetAllianceCreateCost())))
            return new { id = 0, achievables = tasks.Describe(request) };

        int id = (int)request.Data.Insert(
            """
            insert into alliance (name, folded_name, faction, private, min_trophies, language, banner, description, created)
            values (@name, @folded, @faction, @hidden, @trophies, @language, @banner, @description, @now)
            """,
            ReadColumns(request, name, faction));
        Enter(request, id, AllianceRank.LEADER);
        life.Advance(request, id);
        return new { id, achievables = tasks.Describe(request) };
    }

    /// <summary>Lets officers edit an alliance's details. Only a new name has a price; invalid values are ignored.</summary>
    [Handles(Routes.ALLIANCE_UPDATE_INFO)]
    public object Update(Request request)
    {
        Player player = request.Player;
        // The player may have been removed a moment ago.
        if (player.AllianceId is not { } id)
            return new { cost = 0 };

        AllianceRecords.Alliance alliance = AllianceRecords.Find(request.Data, id)!;
        string wished = request.Body.Text("newname", "").Trim();
        string name = wished.Length > 0 ? wished : alliance.Name;
        string description = ReadDescription(request.Body);
        int faction = request.Body.Int("faction", alliance.Faction);
        int price = name == alliance.Name ? 0 : tables.GetAllianceRenameCost();
        bool changed = player.AllianceRank >= AllianceRank.OFFICER
            && faction is 0 or 1
            && HasKnownBannerAndLanguage(request.Body)
            && IsNameFree(request.Data, name, id)
            && IsAllowed(description, 0, LONGEST_DESCRIPTION)
            && Payment.Take(tables, player, "alliance renamed", false, (CurrencyType.HardCurrency, price));
        if (changed)
        {
            if (name != alliance.Name)
                AllianceLog.Add(request.Data, id, request.Now, "name changed", player.Name, name);
            if (description != alliance.Description)
                AllianceLog.Add(request.Data, id, request.Now, "description changed", player.Name, description);
            request.Data.Change(
                """
                update alliance set name = @name, folded_name = @folded, faction = @faction, private = @hidden, min_trophies = @trophies,
                    language = @language, banner = @banner, description = @description
                where id = @id
                """,
                ReadColumns(request, name, faction, id, alliance.Language));
        }

        return new { cost = changed ? price : 0, allianceInfo = AllianceRecords.DescribeInfo(request.Data, AllianceRecords.Find(request.Data, id)!) };
    }

    [Handles(Routes.ALLIANCE_GET_ALLIANCE_INFO)]
    public object GetInfo(Request request) => AllianceRecords.Describe(request.Data, request.Body.Int("allianceid"), request.Now);

    /// <summary>
    /// Returns no info if the alliance has closed, filled up or ended since the player saw it. The limit may be exceeded slightly, because
    /// the client has already checked for space.
    /// </summary>
    [Handles(Routes.ALLIANCE_JOIN_PUBLIC_ALLIANCE)]
    public object Join(Request request)
    {
        int id = request.Body.Int("allianceid");
        int members = AllianceRecords.CountMembers(request.Data, id);
        bool isMember = request.Player.AllianceId == id;
        if (AllianceRecords.Find(request.Data, id) is not { } alliance
            || !isMember && (alliance.IsPrivate != 0 || members >= settings.GetMemberCap(tables) + settings.JoinOverCap))
            return new { achievables = tasks.Describe(request), numMembers = members };

        if (!isMember)
        {
            Leave(request);
            life.Advance(request, id);
            Agenda.Change(request.Data, id, agenda => agenda.NoteJoin(request.Player.Name, request.Now));
            members = AllianceRecords.CountMembers(request.Data, id) + 1;
            Enter(request, id, AllianceRank.SOLDIER);
        }

        return new { info = AllianceRecords.DescribeInfo(request.Data, alliance), achievables = tasks.Describe(request), numMembers = members };
    }

    [Handles(Routes.ALLIANCE_LEAVE_ALLIANCE)]
    public object? Leave(Request request)
    {
        departures.Leave(request.Data, request.Player, request.Now);
        return null;
    }

    private void Enter(Request request, int id, int rank)
    {
        arrivals.Enter(request.Data, request.Player, id, rank, request.Now);
        tasks.Note(request, AchievableType.AllianceJoin);
    }

    private static object ReadColumns(Request request, string name, int faction, int id = 0, int language = 0) => new
    {
        id,
        name,
        faction,
        folded = name.ToLowerInvariant(),
        hidden = request.Body.Int("visibility") != 0,
        trophies = Math.Max(0, request.Body.Int("pvpTier")),
        language = request.Body.Int("language", language),
        banner = request.Body.Int("banner"),
        description = ReadDescription(request.Body),
        now = request.Now,
    };

    private static string ReadDescription(Fields body) => body.Text("description", "").Trim();

    /// <summary>The other members' clients use both as indexes.</summary>
    private static bool HasKnownBannerAndLanguage(Fields body) =>
        (uint)body.Int("banner") < AllianceBanners.COUNT && (uint)body.Int("language", 0) < Languages.Codes.Count;

    private bool IsNameFree(Transaction data, string name, int own) =>
        IsAllowed(name, SHORTEST_NAME, LONGEST_NAME)
        && !name.Any(IsInvisible)
        && data.First<int>(
            "select count(*) from alliance where folded_name = @folded and id <> @own", new { folded = name.ToLowerInvariant(), own }) == 0;

    /// <summary>With such characters two names could look the same.</summary>
    private static bool IsInvisible(char letter) =>
        letter != ' ' && char.IsWhiteSpace(letter) || char.GetUnicodeCategory(letter) == UnicodeCategory.Format || BLANK_LETTERS.Contains(letter);

    private bool IsAllowed(string text, int shortest, int longest) =>
        text.Length >= shortest && text.Length <= longest
        && text.AsSpan().IndexOfAny(FORBIDDEN) < 0
        && !text.Any(char.IsControl)
        && !tables.BannedWords.ContainsBannedWord(text);
}
