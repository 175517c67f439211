/*
 * Gives code compile-time names for sound groups, which AudioManager passes to SoundOut to play.
 * Each value has to equal the name of a group in the sound bank, so renaming a group means
 * changing its constant too. Some names also steer logic: the music and ambience code compares
 * them with what is playing to decide whether to start something new.
 */
namespace Ironvale.Game;

/// <summary>The sounds that code plays by name. The content build checks that each exists.</summary>
[Sound]
public static class SoundNames
{
    /// <summary>
    /// Shared by the base and battle islands, so ChangeAmbience leaves it running when one follows
    /// the other without loading in between.
    /// </summary>
    public const string AM_BASE_LOOP = "am_base_loop";
    /// <summary>
    /// Plays on the second ambience layer along with the base loop; the camera's position sets the
    /// balance of the two.
    /// </summary>
    public const string AM_BASE_WAVES_LOOP = "am_base_waves_loop";
    public const string AM_ENGINEROOM_LOOP = "am_engineroom_loop";
    public const string AM_MAP_LOOP = "am_map_loop";

    public const string BUILDING_COMPLETE = "building_complete";
    public const string BUILDING_GAIN_POWER = "building_gain_power";
    public const string BUILDING_LOOSE_POWER = "building_loose_power";
    public const string BUILDING_PLACE = "building_place";

    public const string MS_BASE = "ms_base";
    /// <summary>
    /// KeepMusicPlaying compares the current music with this name, and replaces it with base music
    /// without delay outside battle.
    /// </summary>
    public const string MS_BATTLE_LOOP = "ms_battle_loop";
    /// <summary>
    /// Played after a lost battle as well as a won one.
    /// </summary>
    public const string MS_BATTLE_VICTORY = "ms_battle_victory";

    public const string UI_AREA_UNLOCK = "ui_area_unlock";
    public const string UI_BATTLERESULT_APPEAR = "ui_battleresult_appear";
    public const string UI_BATTLE_READY = "ui_battle_ready";
    public const string UI_BATTLE_SQUAD_LOST = "ui_battle_squad_lost";
    public const string UI_BATTLE_TICK = "ui_battle_tick";
    public const string UI_BTN_CHOOSE_BUILDING = "ui_btn_choose_building";
    /// <summary>
    /// Also the click for speeding up.
    /// </summary>
    public const string UI_BTN_CHOOSE_UNIT = "ui_btn_choose_unit";
    public const string UI_BTN_DRAG_END = "ui_btn_drag_end";
    public const string UI_BTN_DRAG_START = "ui_btn_drag_start";
    /// <summary>
    /// The click for any button press that has not already made a sound in the same frame.
    /// </summary>
    public const string UI_BTN_GENERIC = "ui_btn_generic";
    public const string UI_BTN_PLACE_UNIT = "ui_btn_place_unit";
    public const string UI_BTN_REFUSED = "ui_btn_refused";
    public const string UI_BTN_START_BATTLE = "ui_btn_start_battle";
    public const string UI_BTN_START_CONSTRUCTION = "ui_btn_start_construction";
    /// <summary>
    /// Shared by tabs, toggles and tooltips.
    /// </summary>
    public const string UI_BTN_TAB = "ui_btn_tab";
    public const string UI_BTN_TARGETING_LONG = "ui_btn_targeting_long";
    public const string UI_BTN_TARGETING_SHORT = "ui_btn_targeting_short";
    public const string UI_CARGO_DROP_START = "ui_cargo_drop_start";
    public const string UI_CARGO_REVEAL = "ui_cargo_reveal";
    public const string UI_CARGO_REVEAL_EPIC = "ui_cargo_reveal_epic";
    public const string UI_CARGO_REVEAL_LEGENDARY = "ui_cargo_reveal_legendary";
    public const string UI_CARGO_REVEAL_RARE = "ui_cargo_reveal_rare";
    public const string UI_CARGO_SUMMARY = "ui_cargo_summary";
    public const string UI_CHAT_RECEIVE = "ui_chat_receive";
    public const string UI_CHAT_SEND = "ui_chat_send";
    public const string UI_COLLECT_RESOURCES = "ui_collect_resources";
    public const string UI_COLLECT_STORAGEFULL = "ui_collect_storagefull";
    public const string UI_COUNTER_LOOP = "ui_counter_loop";
    public const string UI_PLAYER_LEVELUP = "ui_player_levelup";
    public const string UI_PLAYER_LEVELUP_CLOSE = "ui_player_levelup_close";
    public const string UI_RECHARGE = "ui_recharge";
    /// <summary>
    /// The fallback for currencies in the accepted range other than hard currency, metal and oil.
    /// Like the next two, it plays only for bursts of at least 20 icons.
    /// </summary>
    public const string UI_RESOURCES_CREDITS_BUY = "ui_resources_credits_buy";
    /// <summary>
    /// Used for both hard currency and metal.
    /// </summary>
    public const string UI_RESOURCES_MINERALS_BUY = "ui_resources_minerals_buy";
    public const string UI_RESOURCES_OIL_BUY = "ui_resources_oil_buy";
    public const string UI_UNIT_LEVELUP = "ui_unit_levelup";
    public const string UI_VICTORY_ADDON1 = "ui_victory_addon1";
    public const string UI_VICTORY_ADDON2 = "ui_victory_addon2";
    public const string UI_VICTORY_POPUP = "ui_victory_popup";
    public const string UI_VICTORY_STAR1 = "ui_victory_star1";
    public const string UI_VICTORY_STAR2 = "ui_victory_star2";
    public const string UI_VICTORY_STAR3 = "ui_victory_star3";

    public const string UNIT_ENTER_VEHICLE = "unit_enter_vehicle";
}
