using System.Text.Json;

namespace Ironvale.Engine;

/// <summary>
/// Reads animators written as text:
/// <code>
/// { "animator": "BDef_MGTurret",
///   "parameters": { "Idle": "trigger", "OnWater": "bool", "Stagger": "int", "Lean": "float" },
///   "layers": [ { "name": "Base", "weight": 1, "joints": [],     // the joints it may move; none means all
///     "states": [                                                // the first one is where the layer starts
///       { "name": "Idle", "clip": "turret_idle", "loop": true, "speed": 1, "behaviours": [ { "type": "…" } ] } ],
///     "transitions": [                                           // "*" is any state
///       { "from": "*", "to": "Attack", "when": [ "Attack", "!OnWater", "Stagger=2", "Lean>0.5" ], "blend": 0.05 },
///       { "from": "Attack", "to": "Idle", "exit": 1, "blend": 0.1 } ] } ] }
/// </code>
/// A transition without "when" and "exit" starts at the end of the clip.
/// </summary>
public sealed class AnimatorReader(Func<string, AnimationClip?> clips, Func<JsonElement, StateBehaviour?> behaviours)
{
    private static readonly (string Sign, AnimatorComparison Comparison)[] s_Signs =
    [
        ("!=", AnimatorComparison.Different),
        ("=", AnimatorComparison.Equal),
        (">", AnimatorComparison.Above),
        ("<", AnimatorComparison.Below),
    ];

    public AnimatorAsset Read(string name, JsonElement text)
    {
        AnimatorParameter[] parameters =
        [
            .. text.GetProperty("parameters").EnumerateObject().Select(parameter => new AnimatorParameter(
                parameter.Name, Enum.Parse<AnimatorParameterKind>(parameter.Value.GetString()!, ignoreCase: true))),
        ];
        return new AnimatorAsset
        {
            Name = name,
            Parameters = parameters,
            Layers = [.. text.GetProperty("layers").EnumerateArray().Select(layer => ReadLayer(layer, parameters))],
        };
    }

    private AnimatorLayer ReadLayer(JsonElement text, AnimatorParameter[] parameters)
    {
        AnimatorState[] states = [.. text.GetProperty("states").EnumerateArray().Select(ReadState)];
        string name = Text(text, "name") ?? "";
        if (states.Length == 0)
            throw new InvalidDataException($"The layer {name} has no states.");

        return new AnimatorLayer(
            name,
            Number(text, "weight") ?? 1,
            [.. List(text, "joints").Select(joint => joint.GetString()!)],
            states,
            [.. List(text, "transitions").Select(transition => ReadTransition(transition, states, parameters)).OrderByDescending(transition => transition.From == AnimatorTransition.ANY)]);
    }

    private AnimatorState ReadState(JsonElement text) => new(
        text.GetProperty("name").GetString()!,
        Text(text, "clip") is { } clip ? clips(clip) : null,
        Number(text, "speed") ?? 1,
        text.TryGetProperty("loop", out JsonElement loop) && loop.GetBoolean(),
        [.. List(text, "behaviours").Select(behaviours).OfType<StateBehaviour>()]);

    private static AnimatorTransition ReadTransition(JsonElement text, AnimatorState[] states, AnimatorParameter[] parameters)
    {
        string from = text.GetProperty("from").GetString()!;
        AnimatorCondition[] conditions = [.. List(text, "when").Select(condition => ReadCondition(condition.GetString()!, parameters))];
        return new AnimatorTransition(
            from == "*" ? AnimatorTransition.ANY : Find(states, from),
            Find(states, text.GetProperty("to").GetString()!),
            conditions,
            Number(text, "exit") ?? (conditions.Length == 0 ? 1 : null),
            Number(text, "blend") ?? 0);
    }

    private static int Find(AnimatorState[] states, string name)
    {
        int place = Array.FindIndex(states, state => state.Name == name);
        return place >= 0 ? place : throw new InvalidDataException($"A transition names the state {name}, which the layer lacks.");
    }

    private static AnimatorCondition ReadCondition(string text, AnimatorParameter[] parameters)
    {
        foreach ((string sign, AnimatorComparison comparison) in s_Signs)
        {
            int at = text.IndexOf(sign, StringComparison.Ordinal);
            if (at > 0)
                return new AnimatorCondition(Find(parameters, text[..at].Trim()), comparison, float.Parse(text[(at + sign.Length)..]));
        }

        bool negated = text.StartsWith('!');
        return new AnimatorCondition(Find(parameters, negated ? text[1..] : text), AnimatorComparison.Equal, negated ? 0 : 1);
    }

    private static int Find(AnimatorParameter[] parameters, string name)
    {
        int place = Array.FindIndex(parameters, parameter => parameter.Name == name);
        return place >= 0 ? place : throw new InvalidDataException($"A transition asks for the parameter {name}, which the animator lacks.");
    }

    private static string? Text(JsonElement text, string name) =>
        text.TryGetProperty(name, out JsonElement value) ? value.GetString() : null;

    private static float? Number(JsonElement text, string name) =>
        text.TryGetProperty(name, out JsonElement value) ? value.GetSingle() : null;

    private static IEnumerable<JsonElement> List(JsonElement text, string name) =>
        text.TryGetProperty(name, out JsonElement value) ? value.EnumerateArray() : [];
}
