using System.Text.Json.Nodes;

namespace Ironvale.ContentBuild.Motion;

/// <summary>A clip's metadata.</summary>
/// <param name="Loops">"loop": repeats until the state changes.</param>
/// <param name="Hits">"hits": the times in seconds at which the motion takes effect: shots, blows, the end of a fall.</param>
internal sealed record ClipInfo(float Length, bool Loops, float[] Hits)
{
    public static ClipInfo Of(JsonObject clip) => new(
        clip["length"]!.GetValue<float>(),
        clip["loop"]?.GetValue<bool>() ?? false,
        [.. clip["hits"]?.AsArray().Select(hit => hit!.GetValue<float>()) ?? []]);
}
