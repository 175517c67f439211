using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>
/// Reads clips written as text:
/// <code>
/// { "clip": "turret_fire", "length": 0.6,
///   "joints": { "bn_barrel01": {                      // all relative to the rest pose
///       "move": [[0, 0, 0, 0], [0.05, 0, 0, -0.2]],   // time, then metres
///       "turn": [[0, 0, 0, 0], [0.6, 0, 360, 0]],     // time, then degrees around x, y, z
///       "scale": [[0, 1], [0.1, 1.1, 0.9, 1.1]] } },  // time, then one factor or three
///   "show": { "bn_flash01": [[0, false], [0.05, true]] },   // toggles objects
///   "draw": { "bn_lid01": [[0, true]] },                    // toggles only the renderers below a joint
///   "events": [ { "at": 0.05, "call": "Fire", "with": 1 } ] }
/// </code>
/// Keys are interpolated smoothly without overshooting; equal first and last values make a seamless loop.
/// </summary>
public static class ClipReader
{
    private const int SAMPLES_PER_SECOND = 60;

    public static AnimationClip Read(string name, JsonElement text)
    {
        float length = text.GetProperty("length").GetSingle();
        if (length <= 0)
            throw new InvalidDataException($"The clip {name} has no length.");

        return new AnimationClip
        {
            Name = name,
            Length = length,
            Joints = [.. Members(text, "joints").Select(joint => ReadJoint(joint.Name, joint.Value, length))],
            Switches =
            [
                .. Members(text, "show").Select(change => ReadSwitch(change, renderersOnly: false)),
                .. Members(text, "draw").Select(change => ReadSwitch(change, renderersOnly: true)),
            ],
            Events = text.TryGetProperty("events", out JsonElement events)
                ? [.. events.EnumerateArray().Select(ReadEvent).OrderBy(phase => phase.Time)]
                : [],
        };
    }

    private static IEnumerable<JsonProperty> Members(JsonElement text, string name) =>
        text.TryGetProperty(name, out JsonElement members) ? members.EnumerateObject() : [];

    private static ClipJoint ReadJoint(string name, JsonElement text, float length)
    {
        Curve[] move = ReadCurves(text, "move", 0);
        Curve[] turn = ReadCurves(text, "turn", 0);
        Curve[] scale = ReadCurves(text, "scale", 1);
        var poses = new JointPose[Math.Max(2, (int)MathF.Ceiling(length * SAMPLES_PER_SECOND) + 1)];
        for (int i = 0; i < poses.Length; i++)
        {
            float time = length * i / (poses.Length - 1);
            poses[i] = new JointPose(At(move, time), Maths.FromEuler(At(turn, time)), At(scale, time));
        }

        return new ClipJoint(name, poses);
    }

    private static Vector3 At(Curve[] curves, float time) =>
        new(curves[0].Evaluate(time), curves[1].Evaluate(time), curves[2].Evaluate(time));

    /// <summary>One curve for each axis.</summary>
    private static Curve[] ReadCurves(JsonElement text, string name, float rest)
    {
        if (!text.TryGetProperty(name, out JsonElement keys))
            return [Curve.Constant(rest), Curve.Constant(rest), Curve.Constant(rest)];

        float[][] rows = [.. keys.EnumerateArray().Select(key => key.EnumerateArray().Select(number => number.GetSingle()).ToArray())];
        return [.. Enumerable.Range(1, 3).Select(axis => Curve.Through([.. rows.Select(row => (row[0], row[Math.Min(axis, row.Length - 1)]))]))];
    }

    private static ClipSwitch ReadSwitch(JsonProperty text, bool renderersOnly) =>
        new(text.Name, renderersOnly, [.. text.Value.EnumerateArray().Select(key => (key[0].GetSingle(), key[1].GetBoolean()))]);

    private static ClipEvent ReadEvent(JsonElement text) => new(
        text.GetProperty("at").GetSingle(),
        text.GetProperty("call").GetString()!,
        text.TryGetProperty("with", out JsonElement constant) ? ReadConstant(constant) : null);

    private static object? ReadConstant(JsonElement constant) => constant.ValueKind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        JsonValueKind.String => constant.GetString(),
        JsonValueKind.Number when constant.TryGetInt32(out int whole) => whole,
        JsonValueKind.Number => constant.GetSingle(),
        _ => null,
    };
}
