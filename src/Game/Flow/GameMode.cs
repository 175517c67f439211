namespace Ironvale.Game;

/// <summary>What the game is doing; each mode has its own scenes.</summary>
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
