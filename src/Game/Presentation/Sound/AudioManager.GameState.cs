namespace Ironvale.Game;

public sealed partial class AudioManager
{
    /// <summary>What is going on, as far as music and ambience care.</summary>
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
