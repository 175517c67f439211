/*
 * Turns a parsed text node into an AnimatorAsset, resolving names to array indices on the way.
 * Parameters are read first, then each layer's states, then its transitions, because conditions
 * store parameter indices and transitions store state indices. Clips and behaviours come from the
 * two delegates passed to the constructor. Missing required entries and unknown state or parameter
 * names throw an error raised from the node concerned, while optional entries fall back to
 * defaults.
 */
using System.Globalization;

namespace Ironvale.Engine;

/// <summary>
/// Reads animators written as text:
/// <code>
/// { "animator": "BDef_MGTurret",
///   "parameters": { "Idle": "trigger", "OnWater": "bool", "Stagger": "int", "Lean": "float" },
///   "layers": [ { "name": "Base", "weight": 1, "joints": [],     // the joints it may animate; empty means all
///     "states": [                                                // the first one is the default state
///       { "name": "Idle", "clip": "turret_idle", "loop": true, "speed": 1, "behaviours": [ { "type": "…" } ] } ],
///     "transitions": [                                           // "*" is any state
///       { "from": "*", "to": "Attack", "when": [ "Attack", "!OnWater", "Stagger=2", "Lean>0.5" ], "blend": 0.05 },
///       { "from": "Attack", "to": "Idle", "exit": 1, "blend": 0.1 } ] } ] }
/// </code>
/// A transition without "when" and "exit" starts at the end of the clip.
/// </summary>
public sealed class AnimatorReader(Func<ContentNode, AnimationClip?> clips, Func<ContentNode, StateBehaviour?> behaviours)
{
    /// <summary>
    /// Tried in this order: "!=" has to precede "=", or "Stagger!=2" would split at the equals sign
    /// and look for a parameter called "Stagger!".
    /// </summary>
    private static readonly (string Sign, AnimatorComparison Comparison)[] s_Signs =
    [
        ("!=", AnimatorComparison.Different),
        ("=", AnimatorComparison.Equal),
        (">", AnimatorComparison.Above),
        ("<", AnimatorComparison.Below),
    ];

    /// <summary>
    /// The name comes from the caller; the text's own "animator" entry is not read. Parameters get
    /// no default from the text, so they start at 0.
    /// </summary>
    public AnimatorAsset Read(string name, ContentNode text)
    {
        AnimatorParameter[] parameters =
        [
            .. (text["parameters"]?.AsRecord() ?? []).Select(parameter => new AnimatorParameter(parameter.Key, ReadKind(parameter.Value))),
        ];
        return new AnimatorAsset
        {
            Name = name,
            Parameters = parameters,
            Layers = [.. List(text, "layers").Select(layer => ReadLayer(layer, parameters))],
        };
    }

    /// <summary>
    /// Case is ignored, so "trigger" in the text matches Trigger.
    /// </summary>
    private static AnimatorParameterKind ReadKind(ContentNode text) =>
        Enum.TryParse(text.AsText(), ignoreCase: true, out AnimatorParameterKind kind)
            ? kind
            : throw text.Error("A parameter is a trigger, bool, int or float");

    private AnimatorLayer ReadLayer(ContentNode text, AnimatorParameter[] parameters)
    {
        AnimatorState[] states = [.. List(text, "states").Select(ReadState)];
        if (states.Length == 0)
            throw text.Error("A layer needs at least one state");

        // Descending order puts true first, so transitions from any state precede the others. The
        // sort is stable, so within both groups the order of the text is kept.
        return new AnimatorLayer(
            text["name"]?.AsText() ?? "",
            text["weight"]?.AsNumber<float>() ?? 1,
            [.. List(text, "joints").Select(joint => joint.AsText())],
            states,
            [.. List(text, "transitions").Select(transition => ReadTransition(transition, states, parameters))
                .OrderByDescending(transition => transition.From == AnimatorTransition.ANY)]);
    }

    /// <summary>
    /// Only the name is required. A clip may stay null, and behaviours for which the delegate
    /// returns null are dropped.
    /// </summary>
    private AnimatorState ReadState(ContentNode text) => new(
        Needed(text, "name").AsText(),
        text["clip"] is { } clip ? clips(clip) : null,
        text["speed"]?.AsNumber<float>() ?? 1,
        text["loop"]?.AsFlag() ?? false,
        [.. List(text, "behaviours").Select(behaviours).OfType<StateBehaviour>()]);

    private static AnimatorTransition ReadTransition(ContentNode text, AnimatorState[] states, AnimatorParameter[] parameters)
    {
        ContentNode from = Needed(text, "from");
        AnimatorCondition[] conditions = [.. List(text, "when").Select(condition => ReadCondition(condition, parameters))];
        // With neither "when" nor "exit", the exit time becomes 1, the end of the clip. With
        // conditions but no "exit" it stays null, so only the conditions count.
        return new AnimatorTransition(
            from.AsText() == "*" ? AnimatorTransition.ANY : Find(states, from),
            Find(states, Needed(text, "to")),
            conditions,
            text["exit"]?.AsNumber<float>() ?? (conditions.Length == 0 ? 1 : null),
            text["blend"]?.AsNumber<float>() ?? 0);
    }

    /// <summary>
    /// Gives the index within this layer, so a transition cannot lead to another layer; of two
    /// states with the same name, the first is found.
    /// </summary>
    private static int Find(AnimatorState[] states, ContentNode name)
    {
        int place = Array.FindIndex(states, state => state.Name == name.AsText());
        return place >= 0 ? place : throw name.Error($"The layer has no state \"{name.Text}\"");
    }

    /// <summary>
    /// "Stagger=2" becomes the index of Stagger, Equal and 2. Without a comparison sign, "Attack"
    /// tests for 1 and "!OnWater" tests OnWater for 0.
    /// </summary>
    private static AnimatorCondition ReadCondition(ContentNode node, AnimatorParameter[] parameters)
    {
        string text = node.AsText();
        foreach ((string sign, AnimatorComparison comparison) in s_Signs)
        {
            int at = text.IndexOf(sign, StringComparison.Ordinal);
            // A sign at the very start has no parameter name before it, so it does not count as a
            // comparison.
            if (at <= 0)
                continue;
            // The invariant culture keeps "0.5" readable on systems that write decimals with a
            // comma.
            if (!float.TryParse(text[(at + sign.Length)..], CultureInfo.InvariantCulture, out float value))
                throw node.Error($"A number has to follow \"{sign}\"");
            return new AnimatorCondition(Find(parameters, text[..at].Trim(), node), comparison, value);
        }

        bool negated = text.StartsWith('!');
        return new AnimatorCondition(Find(parameters, negated ? text[1..] : text, node), AnimatorComparison.Equal, negated ? 0 : 1);
    }

    /// <summary>
    /// The place is only used to raise the error at the condition that names the parameter.
    /// </summary>
    private static int Find(AnimatorParameter[] parameters, string name, ContentNode place)
    {
        int found = Array.FindIndex(parameters, parameter => parameter.Name == name);
        return found >= 0 ? found : throw place.Error($"The animator has no parameter \"{name}\"");
    }

    private static ContentNode Needed(ContentNode text, string name) => text[name] ?? throw text.Error($"\"{name}\" is missing");

    private static IEnumerable<ContentNode> List(ContentNode text, string name) => text[name]?.AsList() ?? [];
}
