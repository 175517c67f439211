using System.Text.Json.Nodes;

namespace Ironvale.ContentBuild.Motion;

/// <summary>What a clip's file says beside the movement itself.</summary>
/// <param name="Loops">"loop": goes on until something else happens.</param>
/// <param name="Hits">"hits": the moments in seconds at which the movement takes effect: shots, blows, the end of a fall.</param>
internal sealed record ClipFacts(float Length, bool Loops, float[] Hits)
{
    public static ClipFacts Of(JsonObject clip) => new(
        clip["length"]!.GetValue<float>(),
        clip["loop"]?.GetValue<bool>() ?? false,
        [.. clip["hits"]?.AsArray().Select(hit => hit!.GetValue<float>()) ?? []]);
}
