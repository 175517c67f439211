/*
 * Loads the scenes of a game mode, each from its own bundle, on top of the scenes already present.
 * ChangeGameState asks SubFlow for the mode's routine once the old scenes are gone, and goes on
 * when that routine has ended. The battle, base, map and replay routines only name their audio
 * state and scenes; LoadScenes does the work for them.
 */
using System.Collections;

namespace Ironvale.Game;

public sealed partial class GameFlowManager
{
    [SceneName] private const string SHARED_SCENE = "Shared", NON_COMBAT_SCENE = "NonCombat", BASE_SCENE = "PlayerBase";

    /// <summary>Returns the routine that loads a mode's scenes; null for modes without scenes.</summary>
    private IEnumerator? SubFlow(GameMode mode) => mode switch
    {
        GameMode.Battle => BattleFlowUpdate(),
        GameMode.BattleLite => BattleFlowLiteUpdate(),
        GameMode.Base => PlayerBaseFlowUpdate(),
        GameMode.WorldMap => WorldMapFlowUpdate(),
        GameMode.Replay => ReplayFlowUpdate(),
        GameMode.Login => LoginFlowUpdate(),
        GameMode.Hotfix => InternalHotfixFlowUpdate(),
        _ => null,
    };

    private static IEnumerator BattleFlowUpdate() =>
        LoadScenes(AudioManager.GameState.BATTLE_PREP, ("gamestate/battle", "Battle"), ("gamestate/shared", SHARED_SCENE));

    private static IEnumerator BattleFlowLiteUpdate() =>
        LoadScenes(AudioManager.GameState.BATTLE_PREP, ("gamestate/battle_lite", "BattleLite"), ("gamestate/shared_lite", "SharedLite"));

    private static IEnumerator PlayerBaseFlowUpdate() => LoadScenes(
        AudioManager.GameState.BASE, ("gamestate/playerbase", BASE_SCENE), ("gamestate/noncombat", NON_COMBAT_SCENE), ("gamestate/shared", SHARED_SCENE));

    private static IEnumerator WorldMapFlowUpdate() => LoadScenes(
        AudioManager.GameState.MAP, ("gamestate/worldmap", "WorldMap"), ("gamestate/noncombat", NON_COMBAT_SCENE), ("gamestate/shared", SHARED_SCENE));

    private static IEnumerator ReplayFlowUpdate() =>
        LoadScenes(AudioManager.GameState.BATTLE_PREP, ("gamestate/replay", "Replay"), ("gamestate/shared", SHARED_SCENE));

    private static IEnumerator LoadScenes(AudioManager.GameState audioState, params (string Bundle, string Scene)[] scenes)
    {
        AudioManager.Instance?.SetGameState(audioState, false);
        // The array is filled at once, so the loads all start together before the first wait, and
        // both functions below look at the same handles. A lazy sequence would start new loads at
        // each check.
        BundleLevelHandle[] loads =
            [.. scenes.Select(static scene => BraskABM.Instance.LoadSceneAsync(scene.Bundle, scene.Scene, additive: true, setActive: false))];
        // The second function names what is still open: with three scenes and one of them done, it
        // lists the other two handles.
        yield return LongWait.For(
            () => loads.All(static load => load.IsDone()), () => string.Join<BundleLevelHandle>(", ", loads.Where(static load => !load.IsDone())));
    }
}
