/*
 * Holds the request paths as constants, in groups whose first path segment is the start of the
 * constant's name. The paths mix snake case (get_list) and camel case (getLog), so a path can't be
 * worked out from the name of its constant. Game and server have to agree on every character, and
 * since the compiler copies constants into the code that uses them, both must be rebuilt after a
 * change. No path occurs twice, but some begin with the whole of another, so requests need
 * matching by the full path.
 */
namespace Ironvale;

/// <summary>The path of every game request, for the game that sends it and the server that handles it.</summary>
public static class Routes
{
    /// <summary>
    /// The last segment alone doesn't identify a request: get_list ends paths in seven groups and
    /// collect_reward in four.
    /// </summary>
    public const string ACHIEVEMENT_GET_LIST = "/achievement/get_list";
    public const string ACHIEVEMENT_COLLECT_REWARD = "/achievement/collect_reward";

    public const string ADS_GET_LIST = "/ads/get_list";
    public const string ADS_COLLECT_REWARD = "/ads/collect_reward";

    public const string ALLIANCE_SEARCH = "/alliance/search";
    /// <summary>
    /// In this group, a path of several words is in camel case, unlike in the two groups above.
    /// </summary>
    public const string ALLIANCE_ADVANCED_SEARCH = "/alliance/advancedSearch";
    public const string ALLIANCE_CREATE = "/alliance/create";
    public const string ALLIANCE_UPDATE_INFO = "/alliance/updateInfo";
    /// <summary>
    /// The word alliance stands twice in the path, once as the group and once in the action, as it
    /// does for joining and leaving.
    /// </summary>
    public const string ALLIANCE_GET_ALLIANCE_INFO = "/alliance/getAllianceInfo";
    public const string ALLIANCE_JOIN_PUBLIC_ALLIANCE = "/alliance/joinPublicAlliance";
    public const string ALLIANCE_LEAVE_ALLIANCE = "/alliance/leaveAlliance";
    public const string ALLIANCE_GET_LOG = "/alliance/getLog";
    public const string ALLIANCE_GET_DONATIONS = "/alliance/getDonations";
    public const string ALLIANCE_START_DONATION = "/alliance/startDonation";
    public const string ALLIANCE_DONATE = "/alliance/donate";
    public const string ALLIANCE_JOIN_REQUEST = "/alliance/joinRequest";
    public const string ALLIANCE_REPLY_TO_REQUEST = "/alliance/replyToRequest";
    public const string ALLIANCE_KICK_USER = "/alliance/kickUser";
    public const string ALLIANCE_ADJUST_RANK = "/alliance/adjustRank";

    /// <summary>
    /// A group of its own: a test for paths that start with /alliance would catch it as well, but
    /// one with the closing slash, /alliance/, would not.
    /// </summary>
    public const string ALLIANCE_STORE_GET_STORE_DATA = "/alliance_store/getStoreData";
    public const string ALLIANCE_STORE_BUY_ITEM = "/alliance_store/buyItem";

    public const string BUYOUT_GET_LIST = "/buyout/get_list";
    public const string BUYOUT_OPEN = "/buyout/open";
    public const string BUYOUT_CLAIM_FINAL = "/buyout/claim_final";
    public const string BUYOUT_RESET = "/buyout/reset";

    /// <summary>
    /// This group and dev_event below have separate prefixes, so a rule for the one, such as a
    /// filter on /dev/, doesn't cover the other.
    /// </summary>
    public const string DEV_PLAYER_INFO = "/dev/playerInfo";
    public const string DEV_SET_BUILDING_PRODUCTION_PERCENT = "/dev/setBuildingProductionPercent";
    public const string DEV_GIVE_UNIT = "/dev/giveUnit";
    public const string DEV_ADD_UNITS_BY_LEVEL = "/dev/addUnitsByLevel";
    /// <summary>
    /// This path and the next are in snake case, while the others of several words in the group are
    /// in camel case.
    /// </summary>
    public const string DEV_RANKUP_ALL_UNIT = "/dev/rankup_all_unit";
    public const string DEV_EMPTY_BATTLE_CARGO = "/dev/empty_battle_cargo";
    public const string DEV_RESET_ALLIANCE_DONATIONS = "/dev/resetAllianceDonations";
    /// <summary>
    /// PVP is in capitals here and in the actions of the pvp group, but it is Pvp in the
    /// leaderboard path by tier.
    /// </summary>
    public const string DEV_ADD_PVP_NODE = "/dev/addPVPNode";
    public const string DEV_SET_PROGRESS = "/dev/setProgress";
    public const string DEV_GET_TIME = "/dev/getTime";

    public const string DEV_EVENT_ADD_PROGRESS_TO_USER = "/dev_event/addProgressToUser";
    public const string DEV_EVENT_RESET_REWARD_STATE_FOR_USER = "/dev_event/resetRewardStateForUser";
    public const string DEV_EVENT_RESET_PURCHASE_STATE_FOR_USER = "/dev_event/resetPurchaseStateForUser";
    public const string DEV_EVENT_RESET_SURVIVAL_EVENT_STATE = "/dev_event/resetSurvivalEventState";

    public const string EVENT_GET_PROGRESSION = "/event/getProgression";
    public const string EVENT_CLAIM_PROGRESSION_REWARD = "/event/claimProgressionReward";
    public const string EVENT_GET_SURVIVAL_STATE = "/event/getSurvivalState";

    public const string FAKE_ERROR = "/fake/error";

    /// <summary>
    /// The group is game_status and the action get_list: the underscores in the constant don't show
    /// where the slash goes.
    /// </summary>
    public const string GAME_STATUS_GET_LIST = "/game_status/get_list";

    public const string GIFTS_CLAIM_TUTORIAL_GIFT = "/gifts/claimTutorialGift";

    public const string INVASION_CAMPAIGN_BATTLE_DONE = "/invasion/campaign_battle_done";
    public const string INVASION_PVE_DONE = "/invasion/pve_done";
    public const string INVASION_LOAD = "/invasion/load";
    public const string INVASION_UNLOCK_AREA = "/invasion/unlock_area";
    /// <summary>
    /// Begins with the whole path of the next constant, so a match by prefix would confuse the cost
    /// with the new opponent itself.
    /// </summary>
    public const string INVASION_GET_NEW_OPPONENT_COST = "/invasion/get_new_opponent_cost";
    public const string INVASION_GET_NEW_OPPONENT = "/invasion/get_new_opponent";
    public const string INVASION_GET_BATTLE_CARGO = "/invasion/get_battle_cargo";
    public const string INVASION_BATTLE_CARGO_RESET = "/invasion/battle_cargo_reset";

    public const string LEADERBOARD_GET_ALL_EVENT_LEADERBOARDS = "/leaderboard/getAllEventLeaderboards";
    public const string LEADERBOARD_GET_EVENT_LEADERBOARD = "/leaderboard/getEventLeaderboard";
    public const string LEADERBOARD_CLAIM_EVENT_REWARD = "/leaderboard/claimEventReward";
    /// <summary>
    /// The next two paths extend this one with ByPvpTier and ByRegion, so it must not be matched as
    /// a prefix.
    /// </summary>
    public const string LEADERBOARD_GET_USER_TROPHY_LEADERBOARD = "/leaderboard/getUserTrophyLeaderboard";
    public const string LEADERBOARD_GET_USER_TROPHY_LEADERBOARD_BY_PVP_TIER = "/leaderboard/getUserTrophyLeaderboardByPvpTier";
    public const string LEADERBOARD_GET_USER_TROPHY_LEADERBOARD_BY_REGION = "/leaderboard/getUserTrophyLeaderboardByRegion";
    public const string LEADERBOARD_GET_ALLIANCE_TROPHY_LEADERBOARD = "/leaderboard/getAllianceTrophyLeaderboard";

    public const string LOGIN_REWARD_GET_LIST = "/login_reward/get_list";
    public const string LOGIN_REWARD_COLLECT_REWARD = "/login_reward/collect_reward";

    public const string MAIL_GET_MAILS = "/mail/getMails";
    public const string MAIL_CONSUME = "/mail/consume";

    public const string MISSION_GET_LIST = "/mission/get_list";
    public const string MISSION_COLLECT_REWARD = "/mission/collect_reward";
    /// <summary>
    /// Extends the path of the constant above, yet is a separate request.
    /// </summary>
    public const string MISSION_COLLECT_REWARD_MONTHLY = "/mission/collect_reward_monthly";

    public const string NEWS_GET = "/news/get";

    public const string PVP_START_PVP = "/pvp/startPVP";
    public const string PVP_FINISH_PVP = "/pvp/finishPVP";

    public const string REPLAY_UPLOAD = "/replay/upload";
    public const string REPLAY_DOWNLOAD = "/replay/download";

    public const string SOCIAL_LINK_GET = "/social_link/get";
    public const string SOCIAL_LINK_SET = "/social_link/set";

    public const string STORE_START_UNLOCK = "/store/start_unlock";
    public const string STORE_OPEN_CARGO = "/store/open_cargo";
    public const string STORE_GET_LIST = "/store/get_list";
    public const string STORE_PURCHASE_ITEM = "/store/purchase_item";

    /// <summary>
    /// Level is shortened to lvl here, but the user group has levelup in collect_levelup_reward.
    /// </summary>
    public const string UNIT_LVL_UP = "/unit/lvl_up";
    public const string UNIT_RANK_UP = "/unit/rank_up";
    public const string UNIT_START_HEAL = "/unit/start_heal";
    public const string UNIT_COMPLETE_HEAL = "/unit/complete_heal";
    public const string UNIT_RECHARGE = "/unit/recharge";

    /// <summary>
    /// Singular and plural are two requests whose paths differ in the last letter alone.
    /// </summary>
    public const string USER_GIVE_KEY = "/user/giveKey";
    public const string USER_GIVE_KEYS = "/user/giveKeys";
    public const string USER_CREATE_AND_LOGIN = "/user/createAndLogin";
    public const string USER_LOGIN = "/user/login";
    /// <summary>
    /// In snake case, like collect_levelup_reward at the end of the group. The other paths of
    /// several words here are in camel case.
    /// </summary>
    public const string USER_KEEP_ALIVE = "/user/keep_alive";
    public const string USER_UPDATE_CURRENT_FACTION = "/user/updateCurrentFaction";
    public const string USER_SET_USERNAME = "/user/setUsername";
    public const string USER_UPDATE_REGION = "/user/updateRegion";
    public const string USER_COLLECT_LEVELUP_REWARD = "/user/collect_levelup_reward";

    /// <summary>
    /// Not part of the user group: the segment is user_base, and its actions are in snake case
    /// throughout.
    /// </summary>
    public const string USER_BASE_START_CONSTRUCTION = "/user_base/start_construction";
    public const string USER_BASE_START_UPGRADE = "/user_base/start_upgrade";
    public const string USER_BASE_COMPLETE_CONSTRUCTION = "/user_base/complete_construction";
    public const string USER_BASE_ITEM_SPEEDUP = "/user_base/item_speedup";
    /// <summary>
    /// The path for the boat, which follows, starts with this one.
    /// </summary>
    public const string USER_BASE_COLLECT_RESOURCE = "/user_base/collect_resource";
    public const string USER_BASE_COLLECT_RESOURCE_BOAT = "/user_base/collect_resource_boat";
    public const string USER_BASE_PROCESS_STOLEN_RESOURCE = "/user_base/process_stolen_resource";
    public const string USER_BASE_MOVE_BUILDING = "/user_base/move_building";
    public const string USER_BASE_PURCHASE_BASE_AREA = "/user_base/purchase_base_area";
    public const string USER_BASE_GET_USER_STATS = "/user_base/get_user_stats";
}
