namespace Ironvale.Game;

/// <summary>Music, ambience and sounds that follow what the game is doing.</summary>
public sealed class AudioManager : Singleton<AudioManager>
{
    public enum GameState
    {
        STOP,
        TEST,
        LOADING,
        BATTLE_PREP,
        BATTLE,
        BATTLE_WON,
        BATTLE_LOST,
        BATTLE_FLEE,
        BASE,
        BASE_SQUAD,
        MAP,
    }

    public GameState CurrentState { get; private set; }

    public void SetGameState(GameState state, bool isForcedTransition) => CurrentState = state;
}
