using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>The path of one unit through a recorded battle.</summary>
public sealed class ReplayDataMoveList
{
    [JsonInclude] public ReplayDataPosition StartPosition { get; set; }

    [JsonInclude] public List<ReplayDataMove> List { get; private set; } = [];

    [JsonInclude] public int Count => List.Count;

    public ReplayDataMove this[int index] => List[index];

    public void Add(ReplayDataMove segment) => List.Add(segment);
}
