/*
 * Writes an animator with a single Attack state and compares its sound tracks, each put into text
 * as its timing number and whether it loops.
 */
using System.Text.Json.Nodes;
using Ironvale.ContentBuild.Motion;

namespace Ironvale.ContentBuild.Tests;

public sealed class AnimatorWriterTests
{
    /// <summary>Nothing else would stop a sprayer's hiss before its building is destroyed.</summary>
    [Theory]
    [InlineData("onHit", "bang", "0 False|1 False")]
    [InlineData("onHit", "hiss", "0 True")]
    [InlineData("onStart", "hiss", "3 True")]
    public void A_looping_sound_starts_once_and_ends_with_its_state(string when, string sound, string expected)
    {
        // The clip has two hits, so "bang" gets a track for each, numbered 0 and 1. "hiss" is in
        // the writer's set of looping sounds and gets just one, with timing 0 for onHit and 3 for
        // onStart.
        var clips = new Dictionary<string, ClipInfo> { ["spray"] = new(1, Loops: false, [0.2f, 0.5f]) };
        var writer = new AnimatorWriter(clips, new HashSet<string> { "hiss" });
        var kind = new JsonObject { ["states"] = new JsonObject { ["Attack"] = "spray" }, [when] = new JsonObject { ["Attack"] = sound } };
        JsonNode tracks = writer.Write("Sprayer", kind)["layers"]![0]!["states"]![0]!["behaviours"]![0]!;
        Assert.Equal(
            expected, string.Join('|', tracks["m_SFXTrackList"]!.AsArray().Select(track => $"{track!["m_TimingID"]} {track["m_Looping"]!.GetValue<bool>()}")));
    }
}
