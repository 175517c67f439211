/*
 * Checks clip and animator files before anything is built from them, and throws the error of the
 * offending node at the first problem. CheckClip covers field names, the length, the hits and the
 * joints' keys, and for clips named "people_..." also the posture. CheckAnimators covers field
 * names and references to clips, so it needs the names of the clips that were read before. Whether
 * a sound or effect belongs to an existing state is left to AnimatorKinds, which knows the merged
 * states.
 */
using System.Text.Json;
using Ironvale.ContentBuild.Models.Cast;

namespace Ironvale.ContentBuild.Motion;

/// <summary>Validates clip and animator source files, because the later readers ignore unknown fields.</summary>
internal static class MotionValidator
{
    private const string STATES = "states";
    private const string PARTS = "parts";

    /// <summary>
    /// Degrees by which people may lean back: as battles are seen from above, those who lean farther seem to lie on the ground. Who leans beyond the
    /// second angle does fall.
    /// </summary>
    private const float LEANING = 15, FALLING = 60;

    /// <summary>
    /// Degrees by which people may bend forward as they strike or shoot: from above, the head would hide the body, and the figure would be a heap. Who
    /// bends beyond the second angle ducks.
    /// </summary>
    private const float BENDING = 20, DUCKING = 40;

    private static readonly string[] s_Clip = ["clip", "length", "loop", "hits", "joints", "show", "draw", "events"];
    private static readonly string[] s_Joint = ["move", "turn", "scale"];
    /// <summary>
    /// The list has two uses in a row: a field with an object as its value must be listed here, and
    /// any unlisted field except "kind" counts as a state with its clip. A new list for
    /// AnimatorWriter therefore has to be added here before rows can use it.
    /// </summary>
    private static readonly string[] s_Row =
    [
        "onStart", "onHit", "while", "showOnStart", "showOnHit", "showWhile", "lightOnHit", "shakeOnHit", "parameters", PARTS,
    ];
    /// <summary>
    /// Static fields are initialised in the order of the text, so this must stay below s_Row, which
    /// it spreads.
    /// </summary>
    private static readonly string[] s_Kind = [.. s_Row, "kind", "like", STATES, "transitions", "layers", "removeAfter"];

    public static void CheckClip(ContentNode clip, string name)
    {
        CheckFields(clip.AsRecord(), s_Clip);
        if (Needed(clip, "clip") is var called && called.AsText() != name)
            throw called.Error($"A clip must be named after its file, \"{name}\"");
        ContentNode end = Needed(clip, "length");
        float length = end.AsNumber<float>();
        // AnimatorWriter divides by the length to find how many whole loops fill its time for
        // endless states.
        if (length <= 0)
            throw end.Error("A clip needs a length above 0");
        clip["loop"]?.AsFlag();
        foreach (ContentNode hit in clip["hits"]?.AsList() ?? [])
        {
            // Both ends are allowed: in a clip of 1.2 s, hits at 0 and 1.2 pass and one at 1.3
            // fails.
            if (hit.AsNumber<float>() < 0 || hit.AsNumber<float>() > length)
                throw hit.Error($"A hit has to come within the clip's {length} s");
        }

        foreach ((_, ContentNode joint) in clip["joints"]?.AsRecord() ?? [])
            CheckJoint(joint);
        if (!name.StartsWith("people_", StringComparison.Ordinal))
            return;
        CheckLean(clip);
        CheckBlows(clip);
    }

    /// <summary>Checks a kind, or a list that assigns kinds to models.</summary>
    public static void CheckAnimators(ContentNode file, IReadOnlySet<string> clips)
    {
        if (file["kind"] != null)
        {
            CheckFields(file.AsRecord(), s_Kind);
            CheckClips(file[STATES]?.AsRecord() ?? [], clips);
        }

        foreach ((_, ContentNode row) in file["animators"]?.AsRecord() ?? [])
        {
            Needed(row, "kind").AsText();
            // In { "kind": "people", "Attack": "people_throw", "onHit": { ... } } only "onHit" is
            // checked here; "Attack" is a state and has its clip checked below. An object under
            // "states" is refused, as AnimatorKinds fills that field itself from the plain
            // strings.
            CheckFields(row.Fields.Where(static field => field.Value.Kind == JsonValueKind.Object), s_Row);
            CheckClips(row[PARTS]?.AsRecord() ?? [], clips);
            CheckClips(row.AsRecord().Where(field => field.Key != "kind" && !s_Row.Contains(field.Key)), clips);
        }
    }

    private static void CheckJoint(ContentNode joint)
    {
        CheckFields(joint.AsRecord(), s_Joint);
        foreach ((string change, ContentNode keys) in joint.Fields)
        {
            foreach (ContentNode key in keys.AsList())
                key.AsFloats(change == "scale" ? 2 : 4, 4);
        }
    }

    private static void CheckLean(ContentNode clip)
    {
        // Each joint gives its own farthest lean, even if the two come at different times. Hips at
        // -10 and body at -8 add up to 18, which is refused; exactly 15 or 60 passes.
        float back = LeanOf(clip, Bones.HIPS) + LeanOf(clip, Bones.BODY);
        if (back is > LEANING and < FALLING)
            throw clip.Error($"The body leans back by {back} degrees; at most {LEANING} are possible");
    }

    private static void CheckBlows(ContentNode clip)
    {
        foreach (ContentNode hit in clip["hits"]?.AsList() ?? [])
        {
            // Here a positive turn is forward, and both joints are read at the same moment: 12 and
            // 11 degrees make 23, which is refused, while 20 or 40 passes.
            float forward = LeanAt(clip, Bones.HIPS, hit.AsNumber<float>()) + LeanAt(clip, Bones.BODY, hit.AsNumber<float>());
            if (forward is > BENDING and < DUCKING)
                throw hit.Error($"The body bends forward by {forward:0} degrees at this hit; at most {BENDING} are possible");
        }
    }

    /// <summary>
    /// Gives a joint's turn in degrees at a time, interpolated between its keys. A key holds its
    /// time first and this angle second; the keys are expected in order of time.
    /// </summary>
    private static float LeanAt(ContentNode clip, string joint, float time)
    {
        float[][] keys = [.. clip["joints"]?[joint]?["turn"]?.AsList().Select(static key => key.AsFloats(4, 4)) ?? []];
        int next = Array.FindIndex(keys, key => key[0] >= time);
        // Without keys the joint doesn't turn. Before or at the first key its angle holds (next is
        // 0), and after the last key the last one's does (next is -1).
        if (next <= 0)
            return keys.Length == 0 ? 0 : keys[next < 0 ? ^1 : 0][1];
        (float[] from, float[] to) = (keys[next - 1], keys[next]);
        // The earlier key lies before the time and the later one at or after it, so the divisor is
        // above 0. With 0 degrees at 0 s and 20 at 0.4 s, a time of 0.3 s gives 15.
        return float.Lerp(from[1], to[1], (time - from[0]) / (to[0] - from[0]));
    }

    /// <summary>The farthest turn back.</summary>
    private static float LeanOf(ContentNode clip, string joint) =>
        -(clip["joints"]?[joint]?["turn"]?.AsList().Min(static key => key.AsFloats(4, 4)[1]) ?? 0);

    private static void CheckClips(IEnumerable<KeyValuePair<string, ContentNode>> states, IReadOnlySet<string> clips)
    {
        foreach ((string state, ContentNode clip) in states)
        {
            if (!clips.Contains(clip.AsText()))
                throw clip.Error($"There is no clip \"{clip.Text}\" for the state \"{state}\"");
        }
    }

    private static void CheckFields(IEnumerable<KeyValuePair<string, ContentNode>> fields, string[] known)
    {
        foreach ((string field, ContentNode value) in fields)
        {
            if (!known.Contains(field))
                throw value.Error($"Unknown field \"{field}\"; expected one of {string.Join(", ", known)}");
        }
    }

    private static ContentNode Needed(ContentNode record, string field)
    {
        record.AsRecord();
        return record[field] ?? throw record.Error($"\"{field}\" is missing");
    }
}
