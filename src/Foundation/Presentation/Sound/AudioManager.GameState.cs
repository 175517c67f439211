namespace Ironvale.Game;

public sealed partial class AudioManager
{
    /// <summary>The game states that determine music and ambience.</summary>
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
}
