/*
 * Joins three sources of sound names, namely a fixed list, the track players in animator states
 * and the PlaySFX components in templates, as pairs of source and sound. Check removes repeated
 * pairs, skips empty names and reports each remaining sound that the content lacks. Since the
 * source is part of the pair, a missing sound named in two files is reported once for each, but
 * only once for a file that names it twice.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.Game.Core;
using Ironvale.Game.SM;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every sound that the game, a movement or an effect names is there. A missing one would only be silent.</summary>
internal sealed class SoundCheck : IContentCheck
{
    /// <summary>
    /// These names come from no asset that the queries below visit, so their problems carry
    /// "sounds" as the source.
    /// </summary>
    private static readonly string[] s_Fixed =
    [
        "ms_base", "ms_battle_loop", "ms_battle_victory",
        "am_base_loop", "am_base_waves_loop", "am_engineroom_loop", "am_map_loop",
        "ui_btn_generic", "ui_btn_tab", "ui_btn_choose_building", "ui_btn_start_construction", "ui_btn_drag_start", "ui_btn_drag_end",
        "ui_btn_start_battle", "ui_btn_place_unit", "ui_btn_targeting_short", "ui_btn_targeting_long", "ui_btn_choose_unit",
        "ui_collect_resources", "ui_collect_storagefull", "ui_resources_minerals_buy", "ui_resources_oil_buy", "ui_resources_credits_buy",
        "ui_recharge", "ui_unit_levelup", "ui_player_levelup", "ui_player_levelup_close", "ui_cargo_drop_start", "ui_cargo_reveal",
        "ui_area_unlock", "ui_chat_send", "ui_chat_receive", "ui_battleresult_appear", "ui_victory_popup", "ui_victory_addon1", "ui_victory_addon2",
        "ui_victory_star1", "ui_victory_star2", "ui_victory_star3", "ui_counter_loop",
        "building_place", "building_complete", "building_gain_power", "building_loose_power", "unit_enter_vehicle",
    ];

    public IEnumerable<Problem> Check(ContentSet content) =>
        from named in s_Fixed.Select(sound => (Source: "sounds", Sound: sound)).Concat(Movements(content)).Concat(Effects(content)).Distinct()
        where named.Sound.Length > 0 && !content.Sounds.Contains(named.Sound)
        select new Problem(named.Source, named.Sound, "", "there is no sound of this name");

    /// <summary>
    /// Other kinds of state behaviour are passed over by OfType.
    /// </summary>
    private static IEnumerable<(string Source, string Sound)> Movements(ContentSet content) =>
        from found in content.All<AnimatorAsset>()
        from layer in found.Asset.Layers
        from state in layer.States
        from player in state.Behaviours.OfType<TrackPlayer>()
        from track in player.m_SFXTrackList
        from sound in new[] { track.m_AudioEventId, track.m_AudioEventOnStopId }
        select (found.Source.File, sound);

    /// <summary>
    /// Inactive objects are searched too, so an effect that starts switched off is also checked.
    /// </summary>
    private static IEnumerable<(string Source, string Sound)> Effects(ContentSet content) =>
        from found in content.All<Template>()
        from effect in found.Asset.Root.GetAllBelow<PlaySFX>(inactive: true)
        select (found.Source.File, effect.m_AudioEventId);
}
