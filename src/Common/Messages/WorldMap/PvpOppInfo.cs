/*
 * Repeats many fields of PlayerUpdate for an opponent; userid and name default to empty text here,
 * whereas they can be null there.
 */
namespace Ironvale.Messages;

/// <summary>Another player as an opponent, including their base.</summary>
public class PvpOppInfo
{
    public string userid = "";
    public int[]? trophies;
    public int[]? baseArea;
    public int level;
    public int pvpTier;
    public long[]? currency;
    public string name = "";
    public int currentFaction;
    public string? json;
    public Dictionary<string, BuildingUpdate>? buildings;
    public Dictionary<string, CardUpdate>? units;
}
