/*
 * Names the click a button asks for; AudioManager maps each value to a sound group, and unmapped
 * values yield an empty name.
 */
namespace Ironvale.Game;

public sealed partial class AudioManager
{
    /// <summary>Which click a button makes.</summary>
    public enum ButtonType
    {
        NONE,
        GENERIC,
        BACK,
        TABSWITCH,
        TOGGLE,
        CHOOSE_BUILDING,
        START_CONSTRUCTION,
        DRAG_START,
        DRAG_END,
        START_BATTLE,
        PLACE_UNIT,
        TARGETING_SHORT,
        TARGETING_LONG,
        CHOOSE_UNIT,
        SPEEDUP,
        COLLECT,
        TOOLTIP,
    }
}
