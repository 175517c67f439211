using System.Collections;

namespace Ironvale.Game;

public sealed partial class GameFlowManager
{
    /// <summary>What loads the scenes of a mode; some modes have none.</summary>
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
        LoadScenes(AudioManager.GameState.BATTLE_PREP, ("gamestate/battle", "Battle"), ("gamestate/shared", "Shared"));

    private static IEnumerator BattleFlowLiteUpdate() =>
        LoadScenes(AudioManager.GameState.BATTLE_PREP, ("gamestate/battle_lite", "BattleLite"), ("gamestate/shared_lite", "SharedLite"));

    private static IEnumerator PlayerBaseFlowUpdate() => LoadScenes(
        AudioManager.GameState.BASE, ("gamestate/playerbase", "PlayerBase"), ("gamestate/noncombat", "NonCombat"), ("gamestate/shared", "Shared"));

    private static IEnumerator WorldMapFlowUpdate() => LoadScenes(
        AudioManager.GameState.MAP, ("gamestate/worldmap", "WorldMap"), ("gamestate/noncombat", "NonCombat"), ("gamestate/shared", "Shared"));

    private static IEnumerator ReplayFlowUpdate() =>
        LoadScenes(AudioManager.GameState.BATTLE_PREP, ("gamestate/replay", "Replay"), ("gamestate/shared", "Shared"));

    private static IEnumerator LoadScenes(AudioManager.GameState audioState, params (string Bundle, string Scene)[] scenes)
    {
        AudioManager.Instance?.SetGameState(audioState, false);
        BundleLevelHandle[] loads =
            [.. scenes.Select(static scene => BraskABM.Instance.LoadSceneAsync(scene.Bundle, scene.Scene, additive: true, setActive: false))];
        yield return WaitFor(() => loads.All(static load => load.IsDone()), () => string.Join<BundleLevelHandle>(", ", loads.Where(static load => !load.IsDone())));
    }
}
