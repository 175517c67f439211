/*
 * Answers the client's requests for event progress and for claiming a step or a leaderboard place.
 * Both claims take the same path: check the conditions, record the ID with EventScores.AddClaimed,
 * then call Deliver, which pays through Pay and builds the response. A step needs a run that
 * GetRunning lists, a place needs a track in its post phase. The class keeps no state of its own,
 * so the recorded IDs are what makes a second claim fail.
 */
namespace Ironvale.Server;

/// <summary>Reports a player's event progress and pays each step and rank reward once.</summary>
internal sealed class EventRewards(DesignTables tables, EventScores scores, EventBoards boards, Loot loot)
{
    /// <summary>The first kind of token that a row names; null if it pays none.</summary>
    public static (FactionCurrency Slot, int Amount)? GetTokens(EventReward reward) =>
        reward.RewardEventCurrency01 > 0 ? (FactionCurrency.EventCurrency01, reward.RewardEventCurrency01)
        : reward.RewardEventCurrency02 > 0 ? (FactionCurrency.EventCurrency02, reward.RewardEventCurrency02)
        : reward.RewardEventCurrency03 > 0 ? (FactionCurrency.EventCurrency03, reward.RewardEventCurrency03)
        : null;

    /// <summary>Every track, reward and board must be listed, or the client would not offer it.</summary>
    [Handles(Routes.EVENT_GET_PROGRESSION)]
    public GetEventProgressResponse<EventProgressRecord> GetProgress(Request request) => new()
    {
        eventProgress = [.. scores.GetRunning(request.Now).Select(run => Describe(request, run))],
    };

    /// <summary>
    /// Returns null, with nothing recorded or paid, unless the run is listed, the reward belongs to
    /// the named track, its points are reached and it is unclaimed. The track is compared because
    /// the client sends it, and points from one track must not pay for a step of another.
    /// </summary>
    [Handles(Routes.EVENT_CLAIM_PROGRESSION_REWARD)]
    public ClaimProgressionRewardResponse? ClaimStep(Request request, ClaimEventProgressionRewardRequest body)
    {
        string instance = body.eventInstanceID;
        string track = body.progressionComponentID;
        string userId = request.Player.UserId;
        if (!scores.GetRunning(request.Now).Any(run => run.InstanceID == instance)
            || !tables.ProgressionRewards.TryGet(body.rewardID, out ProgressionReward? reward)
            || reward.ProgressionComponentID != track
            || EventScores.GetPoints(request.Data, instance, track, userId) < reward.PointsRequired
            || EventScores.GetClaimed(request.Data, instance, track, userId).Contains(reward.ID))
            return null;

        EventScores.AddClaimed(request.Data, userId, request.Now, instance, track, reward.ID);
        return Deliver<ClaimProgressionRewardResponse>(request, reward);
    }

    /// <summary>Ranks are final, and can be claimed, once the track has ended.</summary>
    [Handles(Routes.LEADERBOARD_CLAIM_EVENT_REWARD)]
    public ClaimLeaderboardRewardResponse? ClaimPlace(Request request, ClaimEventLeaderboardRewardRequest body)
    {
        scores.GetRunning(request.Now);
        DateTime now = UnixTime.ToDate(request.Now);
        if (!tables.LeaderboardComponents.TryGet(body.leaderboardID, out LeaderboardComponent? board)
            || !tables.ProgressionComponents.TryGet(board.ProgressionComponentID, out ProgressionComponent? track)
            || EventPoints.GetState(tables, track, now) != EventState.PostPhase)
            return null;

        // The track's event must be in the tables; without it this would throw rather than refuse.
        string instance = tables.Events.Get(track.EventID)!.InstanceID;
        // FindReward also gives null for a player without a place, with fewer points than
        // MinContribution, or who joined the alliance too late for this board.
        if (EventScores.GetClaimed(request.Data, instance, track.ID, request.Player.UserId).Contains(board.ID)
            || boards.FindReward(request.Data, request.Player, board, instance) is not { } reward)
            return null;

        // The board ID goes into the same claimed set as the track's step IDs, where EventMail
        // also records what it has settled.
        EventScores.AddClaimed(request.Data, request.Player.UserId, request.Now, instance, track.ID, board.ID);
        return Deliver<ClaimLeaderboardRewardResponse>(request, reward);
    }

    private EventProgressRecord Describe(Request request, EventData run)
    {
        string userId = request.Player.UserId;
        ProgressionComponent[] tracks = tables.ProgressionComponents.ByEventID(run.ID);
        LeaderboardComponent[] boardsOfRun = tables.LeaderboardComponents.ByEventInstanceID(run.InstanceID);
        // Holds the step and board IDs of the run's tracks together, because both reward
        // dictionaries below look them up here.
        HashSet<string> claimed =
            [.. tracks.SelectMany(track => EventScores.GetClaimed(request.Data, run.InstanceID, track.ID, userId))];
        long opened = UnixTime.ToSeconds(run.PrePhaseStartTime);
        // Looked up once per board, as ranks and points both come from it. A place of -1 tells
        // that there is no rank.
        var places = boardsOfRun.ToDictionary(board => board.ID, board => EventBoards.FindOwn(request.Data, request.Player, board, run.InstanceID));
        // A board reward is reported as claimed also when CanEarn refuses it, so that a player who
        // joined the alliance after the track's end isn't offered it.
        return new EventProgressRecord
        {
            EventID = run.ID,
            EventInstanceID = run.InstanceID,
            UserID = userId,
            Progression = tracks.ToDictionary(track => track.ID, track => EventScores.GetPoints(request.Data, run.InstanceID, track.ID, userId)),
            ProgressionRewards = tracks.SelectMany(track => tables.ProgressionRewards.ByProgressionComponentID(track.ID))
                .ToDictionary(reward => reward.ID, reward => claimed.Contains(reward.ID)),
            LeaderboardRanks = places.ToDictionary(board => board.Key, board => board.Value.Place),
            LeaderboardRewards = boardsOfRun.ToDictionary(
                board => board.ID, board => claimed.Contains(board.ID) || !boards.CanEarn(request.Player, board, run.InstanceID)),
            LeaderboardPoints = places.ToDictionary(board => board.Key, board => board.Value.Points),
            Purchases = tables.Store.GetValues().Where(offer => offer.EventID == run.ID)
                .ToDictionary(offer => offer.m_ID, offer => PurchaseCount.Of(request.Player, offer.m_ID, opened)),
        };
    }

    /// <summary>Without a crate the response also has the balances. Those of a crate are sent with its contents.</summary>
    private T Deliver<T>(Request request, EventReward reward)
        where T : ClaimEventRewardResponse, new()
    {
        CargoOpenedResult? crate = Pay(request, reward);
        return new T { cargo_item = crate, cur = crate == null ? request.Player.Wallet.Amounts : null };
    }

    /// <summary>Pays the first reward that a row names: a token, a crate or an item.</summary>
    private CargoOpenedResult? Pay(Request request, EventReward reward)
    {
        Player player = request.Player;
        // A row that names several rewards pays just one, and a row that names none pays nothing,
        // though its claim is already recorded by then. The order must stay in step with
        // EventMail.Write.
        if (GetTokens(reward) is var (slot, amount))
        {
            player.Wallet.Change(slot, amount, reward.ID);
            return null;
        }

        // The crate is rolled for the player's faction and tier at the time of the claim, not for
        // those they had when they earned the points.
        if (reward.RewardCargoID.Length > 0)
            return loot.Open(request, reward.RewardCargoID, player.Faction, player.Played.Tier);
        if (reward.RewardItemID.Length > 0)
            player.Belongings.Items[reward.RewardItemID] = player.Belongings.Items.GetValueOrDefault(reward.RewardItemID) + reward.RewardItemQuantity;
        return null;
    }
}
