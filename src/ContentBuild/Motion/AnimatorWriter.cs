using System.Globalization;
using System.Text.Json.Nodes;

namespace Ironvale.ContentBuild.Motion;

/// <summary>
/// Generates a complete animator from a kind and one card's overrides. Each state gets a trigger of the same name and notifies the unit's
/// behaviours at its clip's hits and end. Sounds are listed by state name under "onStart", "onHit" (at each hit) and "while" (for the
/// duration of the state); one that loops starts once and ends with its state. Effects are listed likewise under "showOnStart", "showOnHit"
/// and "showWhile", as "FX_Footfall loc_muzzle01"; the joint is optional. "lightOnHit" names the light that a
/// shot casts on its own model, "shakeOnHit" the camera shake. "removeAfter" names the state at whose end the model is destroyed.
/// A state under "parts" plays on a layer of its own, beside the others: a turret that fires while the hull drives.
/// </summary>
/// <param name="clips">By name.</param>
/// <param name="loops">The names of the sounds that play until they are stopped.</param>
internal sealed class AnimatorWriter(IReadOnlyDictionary<string, ClipInfo> clips, IReadOnlySet<string> loops)
{
    /// <summary>Separates a state from the flag that selects its variant: "Move/OnWater".</summary>
    private const char VARIANT = '/';

    /// <summary>Endless states report their end after this many seconds, so that nothing waits forever.</summary>
    private const float ENDLESS = 30;
    private const string REST = "Rest";
    private const float BLEND = .1f;

    public JsonObject Write(string name, JsonObject kind)
    {
        var states = new OrderedDictionary<string, string>(
            kind["states"]!.AsObject().Select(state => KeyValuePair.Create(state.Key, state.Value!.GetValue<string>())));
        var first = new JsonObject
        {
            ["name"] = "Base",
            ["states"] = new JsonArray([.. states.Select(state => State(state.Key, state.Value, kind))]),
            ["transitions"] = new JsonArray([.. states.Keys.SelectMany(state => Transitions(state, states)), .. Copies(kind, "transitions")]),
        };
        JsonObject parts = kind["parts"]?.AsObject() ?? [];
        return new JsonObject
        {
            ["animator"] = name,
            ["parameters"] = Parameters(states.Keys.Concat(parts.Select(part => part.Key)), kind["parameters"]),
            ["layers"] = new JsonArray(
                [first, .. Copies(kind, "layers"), .. parts.Select(part => PartLayer(part.Key, part.Value!.GetValue<string>(), kind))]),
        };
    }

    private JsonObject PartLayer(string state, string clip, JsonObject kind) => new()
    {
        ["name"] = state,
        ["states"] = new JsonArray(new JsonObject { ["name"] = REST }, State(state, clip, kind)),
        ["transitions"] = new JsonArray(Transition("*", state, [state]), Transition(state, REST, [])),
    };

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
        if (!clips.TryGetValue(clip, out ClipInfo? facts))
            throw new KeyNotFoundException($"There is no clip \"{clip}\" for the state \"{state}\"");

        return new JsonObject
        {
            ["name"] = state,
            ["clip"] = clip,
            ["loop"] = facts.Loops,
            ["behaviours"] = new JsonArray(Tracks(state, facts, kind)),
        };
    }

    /// <summary>One event track for each hit, at least one, one track for the end, and the sounds.</summary>
    private JsonObject Tracks(string state, ClipInfo clip, JsonObject kind)
    {
        string action = TriggerOf(state);
        float[] hits = clip.Hits.Length > 0 ? clip.Hits : [clip.Length / 2];
        int end = hits.Length, start = end + 1;
        float[] times = [.. hits, clip.Loops ? WholeLoops(clip) : clip.Length * .98f, 0];
        IEnumerable<int> each = Enumerable.Range(0, hits.Length);
        return new JsonObject
        {
            ["type"] = "SM.TrackPlayer",
            ["m_TimingList"] = new JsonArray(
            [
                .. times.Select((time, i) => new JsonObject { ["m_ID"] = i, ["m_StartTime"] = time }),
                new JsonObject { ["m_ID"] = times.Length, ["m_StartTime"] = 0, ["m_EndTime"] = hits[0] },
            ]),
            ["m_ActionEventTrackList"] = new JsonArray([.. each.Select(i => Track(i, "m_ActionStateName", action))]),
            ["m_ActionEndTrackList"] = new JsonArray(Track(end, "m_ActionStateName", action)),
            ["m_SpawnTrackList"] = new JsonArray(
            [
                .. Find(kind, "showOnStart", state).Select(effect => Effect(start, effect)),
                .. Find(kind, "showOnHit", state).SelectMany(effect => each.Select(i => Effect(i, effect))),
                .. Find(kind, "showWhile", state).Select(effect => LastingEffect(start, effect)),
            ]),
            ["m_VertFlashTrackList"] = new JsonArray(
            [
                .. Find(kind, "lightOnHit", state).SelectMany(light => each.Select(i => Track(i, "m_FlashColor", light))),
            ]),
            ["m_CameraShakeTrackList"] = new JsonArray(
            [
                .. Find(kind, "shakeOnHit", state).SelectMany(shake => each.Select(i => Track(i, "m_CameraShake", shake))),
            ]),
            ["m_DestroyTrackList"] = new JsonArray([.. Removal(kind, state, end)]),
            ["m_SFXTrackList"] = new JsonArray(
            [
                .. Find(kind, "onStart", state).Select(sound => Sound(start, sound)),
                .. Find(kind, "onHit", state).SelectMany(sound => each.Take(loops.Contains(sound) ? 1 : hits.Length).Select(i => Sound(i, sound))),
                .. Find(kind, "while", state).Select(sound => Lasting(Track(start, "m_AudioEventId", sound))),
            ]),
        };
    }

    /// <summary>The action starts anew at its end, which must not show as a jump in the loop.</summary>
    private static float WholeLoops(ClipInfo clip) => MathF.Ceiling(ENDLESS / clip.Length) * clip.Length;

    /// <summary>
    /// An empty string removes the entry inherited from the kind. A variant without an entry takes its state's, a special attack the attack's.
    /// </summary>
    private static IEnumerable<string> Find(JsonObject kind, string when, string state)
    {
        JsonNode? entries = kind[when];
        JsonNode? entry = entries?[state] ?? entries?[TriggerOf(state)] ?? (state == "SpecialAttack" ? entries?["Attack"] : null);
        return entry?.GetValue<string>() is { Length: > 0 } found ? [found] : [];
    }

    private static JsonObject Track(int timing, string field, string value) => new() { ["m_TimingID"] = timing, [field] = value };

    private JsonObject Sound(int timing, string sound)
    {
        JsonObject track = Track(timing, "m_AudioEventId", sound);
        track["m_Looping"] = loops.Contains(sound);
        return track;
    }

    private static IEnumerable<JsonNode> Removal(JsonObject kind, string state, int end) =>
        kind["removeAfter"]?.GetValue<string>() == state ? [new JsonObject { ["m_TimingID"] = end }] : [];

    /// <summary>At a joint, such as a muzzle that recoils, it follows that; otherwise it stays where it was spawned.</summary>
    private static JsonObject Effect(int timing, string effect)
    {
        string[] parts = effect.Split(' ');
        JsonObject track = Track(timing, "m_FXPrefab", parts[0]);
        track["m_JointName"] = parts.ElementAtOrDefault(1) ?? "";
        track["m_Attached"] = parts.Length > 1;
        return track;
    }

    /// <summary>Follows the unit and ends with the state.</summary>
    private static JsonObject LastingEffect(int timing, string effect)
    {
        JsonObject track = Effect(timing, effect);
        track["m_Attached"] = true;
        track["m_ManageLifetime"] = true;
        return track;
    }

    /// <summary>Nearby units share one voice, which ends with the last of them.</summary>
    private static JsonObject Lasting(JsonObject track)
    {
        track["m_UseUnitClustering"] = true;
        return track;
    }

    // ------------------------------------------------------------------ transitions

    private IEnumerable<JsonNode?> Transitions(string state, OrderedDictionary<string, string> states)
    {
        string trigger = TriggerOf(state);
        if (FlagOf(state) is not { } flag)
        {
            string[] others = [.. states.Keys.Where(other => other != state && TriggerOf(other) == trigger).Select(other => "!" + FlagOf(other))];
            yield return Transition("*", state, [trigger, .. others]);
            yield break;
        }

        yield return Transition("*", state, [trigger, flag]);
        if (!clips[states[state]].Loops)
            yield break;

        // Looping states switch variant as soon as the flag changes.
        yield return Transition(trigger, state, [flag]);
        yield return Transition(state, trigger, ["!" + flag]);
    }

    private static JsonObject Transition(string from, string to, string[] when) => new()
    {
        ["from"] = from,
        ["to"] = to,
        ["when"] = new JsonArray([.. when.Select(condition => (JsonNode)condition)]),
        ["blend"] = BLEND,
    };
}
