using System.Text.Json.Nodes;

namespace Ironvale.ContentBuild.Motion;

/// <summary>
/// Writes whole animators out of a kind and what one card does differently. Each state gets the trigger of its name and
/// tells the unit's behaviours when its clip takes effect and when it is over. Sounds stand by the names of the states:
/// "onStart", "onHit" (each time the clip takes effect) and "while" (as long as the state lasts).
/// </summary>
internal sealed class AnimatorWriter(IReadOnlyDictionary<string, ClipFacts> clips)
{
    /// <summary>Between a state and the flag that changes it: "Move/OnWater".</summary>
    private const char VARIANT = '/';

    /// <summary>What goes on for ever is over after this many seconds, so that nobody waits for it in vain.</summary>
    private const float ENDLESS = 30;
    private const float BLEND = .1f;

    public JsonObject Write(string name, JsonObject kind)
    {
        var states = new OrderedDictionary<string, string>(kind["states"]!.AsObject().Select(state => KeyValuePair.Create(state.Key, state.Value!.GetValue<string>())));
        var first = new JsonObject
        {
            ["name"] = "Base",
            ["states"] = new JsonArray([.. states.Select(state => State(state.Key, state.Value, kind))]),
            ["transitions"] = new JsonArray([.. states.Keys.SelectMany(state => Ways(state, states)), .. Copies(kind, "transitions")]),
        };
        return new JsonObject
        {
            ["animator"] = name,
            ["parameters"] = Parameters(states.Keys, kind["parameters"]),
            ["layers"] = new JsonArray([first, .. Copies(kind, "layers")]),
        };
    }

    private static IEnumerable<JsonNode?> Copies(JsonObject kind, string list) => kind[list]?.AsArray().Select(node => node!.DeepClone()) ?? [];

    private static string TriggerOf(string state) => state.Split(VARIANT)[0];

    private static string? FlagOf(string state) => state.Split(VARIANT) is [_, var flag] ? flag : null;

    private static JsonObject Parameters(IEnumerable<string> states, JsonNode? more)
    {
        var parameters = more?.DeepClone().AsObject() ?? [];
        foreach (string state in states)
        {
            parameters[TriggerOf(state)] = "trigger";
            if (FlagOf(state) is { } flag)
                parameters[flag] = "bool";
        }

        return parameters;
    }

    // ------------------------------------------------------------------ states

    private JsonObject State(string state, string clip, JsonObject kind)
    {
        if (!clips.TryGetValue(clip, out ClipFacts? facts))
            throw new KeyNotFoundException($"There is no clip \"{clip}\" for the state \"{state}\"");

        return new JsonObject
        {
            ["name"] = state,
            ["clip"] = clip,
            ["loop"] = facts.Loops,
            ["behaviours"] = new JsonArray(Tracks(TriggerOf(state), facts, kind)),
        };
    }

    /// <summary>One event track for each hit, at least one, one track for the end, and the sounds.</summary>
    private static JsonObject Tracks(string action, ClipFacts clip, JsonObject kind)
    {
        float[] hits = clip.Hits.Length > 0 ? clip.Hits : [clip.Length / 2];
        int end = hits.Length, start = end + 1;
        float[] times = [.. hits, clip.Loops ? ENDLESS : clip.Length * .98f, 0];
        IEnumerable<int> each = Enumerable.Range(0, hits.Length);
        return new JsonObject
        {
            ["type"] = "SM.TrackPlayer",
            ["m_TimingList"] = new JsonArray([.. times.Select((time, i) => new JsonObject { ["m_ID"] = i, ["m_StartTime"] = time })]),
            ["m_ActionEventTrackList"] = new JsonArray([.. each.Select(i => Track(i, "m_ActionStateName", action))]),
            ["m_ActionEndTrackList"] = new JsonArray(Track(end, "m_ActionStateName", action)),
            ["m_SFXTrackList"] = new JsonArray(
            [
                .. Sounds(kind, "onStart", action).Select(sound => Track(start, "m_AudioEventId", sound)),
                .. Sounds(kind, "onHit", action).SelectMany(sound => each.Select(i => Track(i, "m_AudioEventId", sound))),
                .. Sounds(kind, "while", action).Select(sound => Lasting(Track(start, "m_AudioEventId", sound))),
            ]),
        };
    }

    private static IEnumerable<string> Sounds(JsonObject kind, string when, string action) =>
        kind[when]?[action] is { } sound ? [sound.GetValue<string>()] : [];

    private static JsonObject Track(int timing, string field, string value) => new() { ["m_TimingID"] = timing, [field] = value };

    /// <summary>Neighbours share one voice, which ends with the last of them.</summary>
    private static JsonObject Lasting(JsonObject track)
    {
        track["m_UseUnitClustering"] = true;
        return track;
    }

    // ------------------------------------------------------------------ ways between them

    private IEnumerable<JsonNode?> Ways(string state, OrderedDictionary<string, string> states)
    {
        string trigger = TriggerOf(state);
        if (FlagOf(state) is not { } flag)
        {
            string[] others = [.. states.Keys.Where(other => other != state && TriggerOf(other) == trigger).Select(other => "!" + FlagOf(other))];
            yield return Way("*", state, [trigger, .. others]);
            yield break;
        }

        yield return Way("*", state, [trigger, flag]);
        if (!clips[states[state]].Loops)
            yield break;

        // What goes on changes as soon as the flag does.
        yield return Way(trigger, state, [flag]);
        yield return Way(state, trigger, ["!" + flag]);
    }

    private static JsonObject Way(string from, string to, string[] when) => new()
    {
        ["from"] = from,
        ["to"] = to,
        ["when"] = new JsonArray([.. when.Select(condition => (JsonNode)condition)]),
        ["blend"] = BLEND,
    };
}
