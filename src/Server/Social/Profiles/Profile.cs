/*
 * Serves independent requests about a player's own account, and shows the statistics of a player
 * who is looked up by id. A change of faction goes to the loaded player, a region to the account
 * table, and a name to both. CollectLevelReward opens at most one crate per call and counts it in
 * LastLevelRewarded. GetStatistics reads one side of the visited player and builds the reply from
 * it.
 */
namespace Ironvale.Server;

/// <summary>Handles changes to a player's profile, and its public view.</summary>
internal sealed class Profile(
    DesignTables tables, ServerOptions options, GameClock clock, Loot loot, TaskBook tasks, Households households, Arrivals arrivals)
{
    private const int LONGEST_REGION = 8;

    [HandlesAnonymous(Routes.GAME_STATUS_GET_LIST)]
    public Task<BaseServerResponse> GetStatus(GetGameStatusRequest body) => Task.FromResult<BaseServerResponse>(new GameStatusResponse
    {
        Status = new GameStatus { BundleVersion = options.ContentVersion, MaintenanceMode = options.Maintenance },
    });

    /// <summary>Any request keeps the session alive.</summary>
    [Handles(Routes.USER_KEEP_ALIVE)]
    public BaseServerResponse? KeepAlive(Request request) => null;

    [Handles(Routes.DEV_GET_TIME)]
    public GetTimeResponse GetTime(Request request) => new() { time = clock.Now };

    [Handles(Routes.USER_UPDATE_CURRENT_FACTION)]
    public BaseServerResponse? ChangeFaction(Request request, SwitchCurrentFactionRequest body)
    {
        Faction faction = Factions.IntToFaction(body.faction);
        // The throw is evaluated before the assignment, so a refused request leaves the faction as
        // it was.
        request.Player.Faction = faction != Faction.None ? faction : throw new Refusal("no such side");
        return null;
    }

    [Handles(Routes.USER_SET_USERNAME)]
    public NameChangeResonse ChangeName(Request request, ChangeNameRequest body)
    {
        string name = body.newName;
        string folded = name.ToLowerInvariant();
        string userId = request.Player.UserId;
        // Names are compared in lower case, so "Wolf" and "WOLF" collide. The player's own row is
        // left out, which allows changing only the case of one's name.
        bool isTaken = request.Data.First<bool>(
            "select exists (select 1 from account where folded_name = @folded and userid <> @userId)", new { folded, userId });
        // Both flags of the reply matter: neither accepted nor taken means that the name broke the
        // rules.
        bool accepted = !isTaken && PlayerNameRules.IsAllowed(tables, name);
        if (accepted)
        {
            // The loaded player and the account row must change together, because the check above
            // reads only the account table.
            request.Player.Name = name;
            request.Data.Change(
                "update account set name = @name, folded_name = @folded where userid = @userId", new { name, folded, userId });
            if (request.Player.AllianceId != null)
                arrivals.Announce(request.Data, request.Player);
        }

        return new NameChangeResonse { name_accepted = accepted, name_taken = isTaken };
    }

    [Handles(Routes.USER_UPDATE_REGION)]
    public BaseServerResponse? ChangeRegion(Request request, UpdateRegionRequest body)
    {
        // Only the length is checked: 8 characters pass, 9 are refused.
        if (body.region.Length > LONGEST_REGION)
            throw new Refusal("not a region");

        request.Data.Change("update account set region = @region where userid = @UserId", new { body.region, request.Player.UserId });
        return null;
    }

    /// <summary>Opens the crate of the next level that was reached but not yet rewarded.</summary>
    [Handles(Routes.USER_COLLECT_LEVELUP_REWARD)]
    public ClaimLevelupResponse CollectLevelReward(Request request)
    {
        Player player = request.Player;
        int next = player.Belongings.LastLevelRewarded + 1;
        CargoOpenedResult result;
        // With LastLevelRewarded 3 and Level 5, the first call opens the crate of level 4 and the
        // second that of 5; a third gets Loot.Nothing. A level missing in the table stops the
        // count there.
        if (next <= player.Level && tables.PlayerProgression.TryGet(next, out PlayerProgression? level))
        {
            player.Belongings.LastLevelRewarded = next;
            tasks.Note(request, AchievableType.RewardCollect);
            result = loot.Open(request, level.m_RewardCargoID, player.Faction, player.Played.Tier);
        }
        else
        {
            result = Loot.Nothing(player);
        }

        return new ClaimLevelupResponse { lastLevelRewarded = player.Belongings.LastLevelRewarded, cargo_item = result, cur = player.Wallet.Amounts };
    }

    [Handles(Routes.USER_BASE_GET_USER_STATS)]
    public PlayerStatRequestResponse GetStatistics(Request request, PlayerStatRequest body)
    {
        Faction faction = Factions.IntToFaction(body.faction);
        // The reply is the same for an invalid side and for an id for which Visit returns no
        // player.
        if (faction == Faction.None || households.Visit(request.Data, body.userid, faction, request.Now) is not { } player)
            return new PlayerStatRequestResponse { found = false };

        // Statistics and trophies come from the requested side, whichever is being played, while
        // exp is the highest of all sides. highest_trophies takes the larger value: 950 now and
        // 900 recorded gives 950. Squad names without an owned card must be filtered out first,
        // because Cards[name] throws for a missing key.
        Side side = player[faction];
        return new PlayerStatRequestResponse
        {
            stats = new ServerStats
            {
                wins = side.Statistics.Wins,
                three_stars_wins = side.Statistics.ThreeStarWins,
                successful_defenses = side.Statistics.Defenses,
                unlocked_units = player.Belongings.Cards.Keys.Count(name => tables.GetCardDataByName(name) is SoldierData squad && squad.m_Faction == faction),
                total_donations = side.Statistics.Donations,
                controlled_bases = side.Boat.Areas,
                highest_trophies = Math.Max(side.Trophies, side.Statistics.HighestTrophies),
                most_used_coreid = side.Statistics.Deployed.OrderByDescending(card => card.Value).Select(card => card.Key).FirstOrDefault(""),
            },
            // A reroll may have taken back a card of the squad.
            last_squad_units =
            [
                .. side.Statistics.LastSquad.Where(player.Belongings.Cards.ContainsKey)
                    .Select(name => CardNames.FullName(name, player.Belongings.Cards[name].Level)),
            ],
            user_info = new UserData
            {
                name = player.Name,
                alliance_name = AllianceRecords.FindName(request.Data, player.AllianceId),
                alliance_id = player.AllianceId ?? -1,
                exp = player.Sides.Max(static any => any.Exp),
                trophies = side.Trophies,
            },
        };
    }
}
