namespace Ironvale.Server;

/// <summary>Handles changes to a player's profile, and its public view.</summary>
internal sealed class Profile(DesignTables tables, ServerOptions options, GameClock clock, Loot loot, TaskBook tasks, Households households)
{
    private const int LONGEST_REGION = 8;

    [HandlesAnonymous(Routes.GAME_STATUS_GET_LIST)]
    public Task<object?> GetStatus(Fields body) => Task.FromResult<object?>(new
    {
        game_status = new { bundle_version = options.ContentVersion, maintenance_mode = options.Maintenance },
    });

    /// <summary>Any request keeps the session alive.</summary>
    [Handles(Routes.USER_KEEP_ALIVE)]
    public object? KeepAlive(Request request) => null;

    [Handles(Routes.DEV_GET_TIME)]
    public object GetTime(Request request) => new { time = clock.Now };

    [Handles(Routes.USER_UPDATE_CURRENT_FACTION)]
    public object? ChangeFaction(Request request)
    {
        Faction faction = Factions.IntToFaction(request.Body.Int("faction"));
        request.Player.Faction = faction != Faction.None ? faction : throw new Refusal("no such side");
        return null;
    }

    [Handles(Routes.USER_SET_USERNAME)]
    public object ChangeName(Request request)
    {
        string name = request.Body.Text("newName");
        string folded = name.ToLowerInvariant();
        string userId = request.Player.UserId;
        bool accepted = PlayerNameRules.IsAllowed(tables, name) && request.Data.First<int>(
            "select count(*) from account where folded_name = @folded and userid <> @userId", new { folded, userId }) == 0;
        if (accepted)
        {
            request.Player.Name = name;
            request.Data.Change(
                "update account set name = @name, folded_name = @folded where userid = @userId", new { name, folded, userId });
        }

        return new { name_accepted = accepted };
    }

    [Handles(Routes.USER_UPDATE_REGION)]
    public object? ChangeRegion(Request request)
    {
        string region = request.Body.Text("region");
        if (region.Length > LONGEST_REGION)
            throw new Refusal("not a region");

        request.Data.Change("update account set region = @region where userid = @UserId", new { region, request.Player.UserId });
        return null;
    }

    /// <summary>Opens the crate of the next level that was reached but not yet rewarded.</summary>
    [Handles(Routes.USER_COLLECT_LEVELUP_REWARD)]
    public ClaimLevelupResponse CollectLevelReward(Request request)
    {
        Player player = request.Player;
        int next = player.Belongings.LastLevelRewarded + 1;
        CargoOpenedResult result;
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
    public object GetStatistics(Request request)
    {
        Faction faction = Factions.IntToFaction(request.Body.Int("faction"));
        string userId = request.Body.Text("userid");
        if (faction == Faction.None || households.Visit(request.Data, userId, faction, request.Now) is not { } player)
            return new { found = false };

        Side side = player[faction];
        return new
        {
            found = true,
            stats = new
            {
                wins = side.Statistics.Wins,
                three_stars_wins = side.Statistics.ThreeStarWins,
                successful_defenses = side.Statistics.Defenses,
                unlocked_units = player.Belongings.Cards.Keys.Count(name => tables.GetCardDataByName(name) is SoldierData),
                total_donations = side.Statistics.Donations,
                controlled_bases = side.Boat.Areas,
                highest_trophies = Math.Max(side.Trophies, side.Statistics.HighestTrophies),
                most_used_coreid = side.Statistics.Deployed.OrderByDescending(card => card.Value).Select(card => card.Key).FirstOrDefault(""),
            },
            // A reroll may have taken back a card of the squad.
            last_squad_units = side.Statistics.LastSquad.Where(player.Belongings.Cards.ContainsKey).Select(name => CardNames.FullName(name, player.Belongings.Cards[name].Level)),
            user_info = new
            {
                name = player.Name,
                alliance_name = AllianceRecords.FindName(request.Data, player.AllianceId),
                alliance_id = player.AllianceId ?? -1,
                exp = side.Exp,
                trophies = side.Trophies,
            },
        };
    }
}
