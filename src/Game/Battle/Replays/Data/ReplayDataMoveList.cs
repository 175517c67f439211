using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>The path of one unit through a recorded battle.</summary>
public sealed class ReplayDataMoveList
{
    [JsonInclude] public ReplayDataPosition StartPosition { get; set; }

    [JsonInclude] public List<ReplayDataMove> List { get; private set; } = [];

    [JsonInclude] public int Count => List.Count;

    /// <summary>
    /// The id of the unit's design row; 0 if unknown. The spawns of summoned units are not logged, so nothing else tells apart two different
    /// ones that appear together.
    /// </summary>
    [JsonInclude, JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] public int UnitID { get; set; }

    /// <summary>The tick at which the unit appeared; 0 if it was there from the start, and in replays of earlier versions.</summary>
    [JsonInclude, JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] public int Born { get; set; }

    public ReplayDataMove this[int index] => List[index];

    public void Add(ReplayDataMove segment) => List.Add(segment);
}
