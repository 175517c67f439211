namespace Ironvale.Game;

/// <summary>The top-level states of the game; each has its own scenes.</summary>
public enum GameMode
{
    None,
    Battle,
    Base,
    WorldMap,
    Login,
    Hotfix,
    Replay,
    BattleLite,
    Profiling,
}
