/*
 * Captures a squad member as it is deployed: the inherited id ties it to its later events, and
 * playback spawns a unit from the other values under that same id.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>A member of a squad was deployed.</summary>
public sealed class ReplayDataSpawn : ReplayDataEvent
{
    public ReplayDataSpawn()
    {
    }

    public ReplayDataSpawn(Unit unit, int frame)
        : base(unit.GetID(), frame)
    {
        UnitID = unit.GetData().GetID();
        SquadID = unit.GetSquad();
        Rank = unit.GetRank();
        Team = unit.GetTeam();
        // Copied as numbers now, since the transform changes once the unit moves.
        Position = new ReplayDataPosition(unit.Transform);
    }

    /// <summary>The id of the design row.</summary>
    [JsonInclude] public int UnitID { get; private set; }

    [JsonInclude] public int SquadID { get; private set; }

    [JsonInclude] public int Rank { get; private set; }

    [JsonInclude] public Team Team { get; private set; }

    [JsonInclude] public ReplayDataPosition Position { get; private set; }
}
