/*
 * Files a hit under the id of its taker, so playback applies it through the struck unit.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>A unit took a hit.</summary>
public sealed class ReplayDataHit : ReplayDataEvent
{
    public ReplayDataHit()
    {
    }

    public ReplayDataHit(Hit hit, int frame)
        : base(hit.takerID, frame) => Hit = hit;

    [JsonInclude] public Hit? Hit { get; private set; }
}
