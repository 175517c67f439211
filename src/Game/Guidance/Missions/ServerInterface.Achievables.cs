/*
 * Sends the requests that list and claim missions, achievements and tips and that grant tutorial
 * keys, and applies the replies. The reply handlers pass the returned lists to UpdateAchievables
 * first, and its result tells a claim whether to go on to its reward. Claims meet in OnClaimed,
 * which either confirms a currency booking or starts a cargo sequence. Tips have no routes of
 * their own here: they are listed and claimed through those of achievements.
 */
namespace Ironvale.Game;

/// <summary>Tutorial keys, missions, achievements and tips.</summary>
public sealed partial class ServerInterface
{
    // The server expects the trailing space in these paths.
    private const string MISSION_LIST = Routes.MISSION_GET_LIST + " ";
    private const string MISSION_CLAIM = Routes.MISSION_COLLECT_REWARD + " ";
    private const string MEGA_MISSION_CLAIM = Routes.MISSION_COLLECT_REWARD_MONTHLY + " ";
    private const string ACHIEVEMENT_LIST = Routes.ACHIEVEMENT_GET_LIST + " ";
    private const string ACHIEVEMENT_CLAIM = Routes.ACHIEVEMENT_COLLECT_REWARD + " ";

    public static void GiveKey(int key, int amount = 1, bool removeAssociatedCurrencyModifiers = true) => Send<GiveKeyResponse>(
        Routes.USER_GIVE_KEY,
        BuildJson(new GiveKeyRequest { addKey = key, quantity = amount, removeAssociatedCurrencyModifiers = removeAssociatedCurrencyModifiers }),
        OnKeyGet);

    public static void GiveKeys(IReadOnlyList<int> keys)
    {
        // An empty list sends nothing, so OnKeyGet doesn't run for it either.
        if (keys.Count > 0)
            Send<GiveKeyResponse>(Routes.USER_GIVE_KEYS, BuildJson(new GiveKeysRequest { keys = [.. keys] }), OnKeyGet);
    }

    /// <summary>The page of an expired set requests the next one every second until it arrives.</summary>
    public static void GetMissionList() => SendLatest<GetAchievableListResponse>(MISSION_LIST, null, OnListRequested);

    /// <summary>A list that is requested after the latest action includes it.</summary>
    public static void GetAchievementList() => SendLatest<GetAchievableListResponse>(ACHIEVEMENT_LIST, null, OnListRequested);

    /// <summary>
    /// TipsManager.OnServerResponse takes the tips out of the same kind of reply.
    /// </summary>
    public static void GetTipList() => GetAchievementList();

    public static void ClaimMission(string missionid) => Send<string, ClaimMissionResponse>(
        MISSION_CLAIM, BuildJson(new ClaimMissionRequest { missionid = missionid }), missionid, static (id, reply) => OnClaimed(reply, id, "mission"));

    public static void ClaimMegaMission(int tier) => Send<ClaimMegaMissionResponse>(
        MEGA_MISSION_CLAIM, BuildJson(new ClaimMegaMissionRequest { tierno = tier }), static reply => OnClaimed(reply, "", "megamission"));

    /// <summary>
    /// Unlike the other claims, this one also calls SetAchievableClaimed on a refusal, because
    /// OnAchievementClaimed handles replies only.
    /// </summary>
    public static void ClaimAchievement(string id) => Send(new RPCRequestResponseWithCache<string, ClaimAchievementResponse>(
        ACHIEVEMENT_CLAIM, BuildJson(new ClaimAchievementRequest { achievementid = id }), id, OnAchievementClaimed,
        WhenRefused(static () => AchievementManager.Get()?.SetAchievableClaimed())));

    /// <summary>
    /// Goes straight to OnClaimed, without the SetAchievableClaimed call that an achievement needs.
    /// </summary>
    public static void ClaimTipReward(string id) => Send<string, ClaimTipResponse>(
        ACHIEVEMENT_CLAIM, BuildJson(new ClaimAchievementRequest { achievementid = id }), id,
        static (claimed, reply) => OnClaimed(reply, claimed, "achievement"));

    private static bool OnKeyGet(GiveKeyResponse reply) => UpdateAchievables(reply.achievables);

    private static bool OnListRequested(GetAchievableListResponse reply) => UpdateAchievables(reply);

    private static bool OnAchievementClaimed(string id, ClaimAchievementResponse reply)
    {
        if (!OnClaimed(reply, id, "achievement"))
            return false;
        // OnClaimed has to run before this test, because it empties cargo_item for a pouch. Null
        // therefore means a reward that was booked as currency; if cargo is left, its sequence has
        // already been started and the call is left out.
        if (reply.cargo_item == null)
            AchievementManager.Get()?.SetAchievableClaimed();
        return true;
    }

    /// <summary>
    /// Returns false, with nothing booked or shown, if UpdateAchievables turns the lists down.
    /// </summary>
    private static bool OnClaimed(ClaimResponse reply, string id, string source)
    {
        if (!UpdateAchievables(reply.achievables, id))
            return false;

        // A pouch was booked with the claim, like other currencies.
        if (reply.cargo_item is { } pouch && CargoRanges.GetPouchContent(pouch.cargoCoreID) != null)
        {
            // The pouch's cur must be taken over before cargo_item is cleared; the next branch
            // then confirms it just as if the claim had paid plain currency.
            reply.cur = pouch.cur;
            reply.cargo_item = null;
        }
        if (reply.cargo_item == null)
        {
            ConfirmBooking(reply.cur);
            return true;
        }

        CargoManager.SetCurrencies(reply.cargo_item, source);
        CargoManager.StartCargoSequence(source, reply.cargo_item);
        return true;
    }

    private static bool UpdateAchievables(GetAchievableListResponse? list, string claimed = "") =>
        AchievableManager.UpdateAchievables(list, claimed);
}
