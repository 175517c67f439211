/*
 * Lists the events that the matrix can play in a situation, each as a name and the steps that
 * cause it. A plain string among the steps is the path of a control and converts to a Step, while
 * the named steps come from Gestures and Surprises. Entry plays the steps from left to right, so
 * their order matters.
 */
using static Ironvale.Bench.Play.Surprises;

namespace Ironvale.Bench.Play;

/// <summary>The events of the matrix. Those with a step that isn't possible in a situation are left out there.</summary>
internal static class Columns
{
    /// <summary>
    /// The entry without steps can begin anywhere and changes nothing, which shows the situation by
    /// itself. Entries that stall the responses start with Stall and end with Respond; without the
    /// latter, the responses would still be held back when the entry is over. CanBegin asks every
    /// step before the first is taken, so the map's button must be usable before the stall.
    /// </summary>
    public static Entry[] All { get; } =
    [
        new("nothing"),
        new("Escape", Gestures.Escape),
        new("Escape, Escape, Escape", Gestures.Escape, Gestures.Escape, Gestures.Escape),
        new("click on the ground", Gestures.ClickGround),
        new("click on a building", Gestures.ClickBuilding),
        new("click in the corner", Gestures.ClickCorner),
        new("double click", Gestures.DoubleClick),
        new("pan", Gestures.Pan),
        new("wheel", Gestures.Wheel),
        new("resize", Gestures.Resize),
        new("events", "NonCombatHUD/Left/Event"),
        new("missions", "NonCombatHUD/Left/Missions"),
        new("mail", "NonCombatHUD/Left/Mail"),
        new("store", "NonCombatHUD/LowerLeft/Left"),
        new("crates", "NonCombatHUD/LowerLeft/Crates"),
        new("cards", "NonCombatHUD/LowerLeft/Units"),
        new("rankings", "NonCombatHUD/LowerRight/Ranks"),
        new("alliance", "NonCombatHUD/LowerRight/Alliance"),
        new("map", "NonCombatHUD/LowerRight/Right"),
        new("offer", "NonCombatHUD/Right/Offer"),
        new("free gift", "NonCombatHUD/Right/Free"),
        new("trophies", "PlayerInfo/Plate/Trophies"),
        new("crest", "PlayerInfo/Plate/Crest"),
        new("chat", "ChatWidget/Line"),
        new("Oil", "ResourceBars/Rows/One/Oil"),
        new("raid", RaidReport),
        new("crate", OpenCrate),
        new("job ends", JobEnds),
        new("new headquarters", Celebration),
        new("new tier", NewTier),
        new("new day", Midnight),
        new("late responses", Stall, Wait(6), Respond),
        new("late map", Stall, "NonCombatHUD/LowerRight/Right", Wait(4), Respond),
        new("restart", Restart),
    ];
}
