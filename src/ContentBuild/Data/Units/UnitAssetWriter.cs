/*
 * Generates the JSON for one card's battle template and behaviour assets. Write drops the listed
 * behaviours whose "if" column is not set for the card, then hands the same filtered list to the
 * template and to WriteBehaviour, because the template refers to assets by the names that Pack
 * gives them. Pushed behaviours become assets too, but the template does not list them. Values
 * pass through UnitText, which expands their shorthands for the card and keeps them on their
 * source line.
 */
using System.Text.Json;
using Ironvale.ContentBuild.Packing;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Data;

/// <summary>Writes the battle template and the behaviour assets of one card.</summary>
internal sealed class UnitAssetWriter(UnitCard card, UnitRecipe recipe)
{
    private const string TYPE = "type", RANK = "rank", BELOW_RANK = "belowRank", REQUIRES = "requires", IF = "if", ALLOWED = "m_Allowed";

    /// <summary>
    /// These keys steer the generation and are not fields of the behaviour class, so WriteBehaviour
    /// must not copy them into the asset.
    /// </summary>
    private static readonly string[] s_Keywords = [TYPE, RANK, BELOW_RANK, REQUIRES, IF];

    public IEnumerable<AssetFile> Write()
    {
        // "if" names a column of the card's row. Materialised once, before both uses, so that the
        // template cannot refer to a behaviour whose asset was left out.
        KeyValuePair<string, ContentNode>[] listed = [.. recipe.Behaviours.Where(entry => entry.Value[IF] is not { } column || card.Row.Flag(column.AsText()))];
        return
        [
            WriteTemplate(listed),
            .. listed.Select(entry => WriteBehaviour(entry.Key, entry.Value, isPushed: false)),
            .. recipe.Pushed.Select(entry => WriteBehaviour(entry.Key, entry.Value, isPushed: true)),
        ];
    }

    /// <summary>The rank requirements are hand-written assets in <c>bundles/units</c>.</summary>
    private static string? RequirementOf(ContentNode behaviour) => (behaviour[RANK], behaviour[BELOW_RANK], behaviour[REQUIRES]) switch
    {
        (null, null, null) => null,
        ({ } rank, null, null) => $"Rank_From{rank.AsNumber<int>()}",
        (null, { } rank, null) => $"Rank_Below{rank.AsNumber<int>()}",
        (null, null, { } asset) => asset.AsText(),
        _ => throw behaviour.Error($"Write only one of {RANK}, {BELOW_RANK} and {REQUIRES}"),
    };

    private static Type ClassOf(ContentNode place, string name) =>
        Types.Find(name, typeof(UnitProcess)) ?? throw place.Error($"There is no behaviour class \"{name}\"");

    private AssetFile WriteTemplate(KeyValuePair<string, ContentNode>[] behaviours)
    {
        // The requirement sits on the list, so each behaviour gets a list of its own: "rank": 3 on
        // Attack of Troop_Bosun gives "Rank_From3" beside the single reference
        // "Troop_Bosun_Attack".
        var lists = behaviours.Select(entry => new { m_Requirement = RequirementOf(entry.Value), m_References = new[] { $"{card.Name}_{entry.Key}" } });
        string unit = card.Row.Has("Depth") ? nameof(BuildingUnitBattle) : nameof(SoldierUnit);
        var text = new UnitText(card, recipe, recipe.File.File);
        text.Append($$"""{ "template": "{{card.Name}}_Battle01", "base": """);
        text.Append(recipe.Base ?? throw recipe.File.Error("Write \"like\" with a kind of unit, or \"base\" with a template"));
        text.Append($$""", "set": { ":{{unit}}.m_Processes.m_LocalLists": {{JsonSerializer.Serialize(lists)}} }, "add": [""");
        // General changes come first, so the card's own file has the last word. Changes from
        // inherited files get no line padding, since the text belongs to the card's file.
        foreach (ContentNode changes in recipe.TemplateChanges)
            text.Append(changes).Append(",");
        return Pack("Battle01", text.Append("] }"));
    }

    /// <summary>A behaviour without fields may be written as its class name alone.</summary>
    private AssetFile WriteBehaviour(string name, ContentNode behaviour, bool isPushed)
    {
        ContentNode className = behaviour.Kind == JsonValueKind.String ? behaviour : behaviour[TYPE] ?? throw behaviour.Error($"\"{TYPE}\" is missing");
        OrderedDictionary<string, ContentNode> fields = GetDefaults(ClassOf(className, className.AsText()));
        // An inherited behaviour belongs to the file that wrote it, so lines are counted in that
        // file and not in the card's.
        var text = new UnitText(card, recipe, behaviour.File);
        text.Append($$"""{ "asset": "{{className.Text}}",""");
        if (isPushed && behaviour[ALLOWED] == null)
        {
            // Otherwise the scheduler of its victim would start it again and again.
            fields.Remove(ALLOWED);
            // A value written in the behaviour itself takes precedence over this one; only a
            // default is overruled.
            text.Append($"\"{ALLOWED}\": false,");
        }

        foreach ((string field, ContentNode value) in behaviour.Fields.Where(static field => !s_Keywords.Contains(field.Key)))
        {
            // Plain assignment would keep the place of the default. Removing first moves the field
            // to the end, so own fields follow in written order and UnitText, which can only move
            // down, can keep their lines.
            fields.Remove(field);
            fields.Add(field, value);
        }

        foreach ((string field, ContentNode value) in fields)
            text.Append(field, value);
        return Pack(name, text.Append("}"));
    }

    private OrderedDictionary<string, ContentNode> GetDefaults(Type type)
    {
        OrderedDictionary<string, ContentNode> fields = [];
        // A default for a base class reaches its subclasses. Later entries overwrite earlier ones,
        // so the more specific file wins. Class names are checked even where they do not apply to
        // this type.
        foreach ((_, ContentNode defaults) in recipe.Defaults.Where(entry => type.IsAssignableTo(ClassOf(entry.Value, entry.Key))))
        {
            foreach ((string field, ContentNode value) in defaults.AsRecord())
                fields[field] = value;
        }

        return fields;
    }

    private AssetFile Pack(string part, UnitText text) =>
        AssetFile.OfText(ModelAssets.BundleOf(card.Name), $"{card.Name}_{part}.json", text.ToString()) with { Source = $"{text.File} ({card.Name}_{part})" };
}
