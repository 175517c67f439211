using System.Text.Json;

namespace Ironvale.ContentBuild.Data;

/// <summary>A file of <c>content/units</c> merged with the files that it is "like".</summary>
internal sealed class UnitRecipe
{
    /// <summary>The place in a behaviour list where derived files insert theirs.</summary>
    private const string OWN_BEHAVIOURS = "...";

    private readonly List<ContentNode> m_Files = [];
    private readonly OrderedDictionary<string, ContentNode> m_Behaviours = [];

    public ContentNode File => m_Files[0];

    /// <summary>The name of the hand-written template with the unit's components.</summary>
    public ContentNode? Base { get; private set; }

    /// <summary>Changes to that template, those of the most general file first.</summary>
    public List<ContentNode> TemplateChanges { get; } = [];

    /// <summary>Field values by behaviour class, those of the most general file first.</summary>
    public List<KeyValuePair<string, ContentNode>> Defaults { get; } = [];

    /// <summary>The unit's own behaviours by name, in the order of its list.</summary>
    public IEnumerable<KeyValuePair<string, ContentNode>> Behaviours => m_Behaviours.Where(static entry => entry.Key != OWN_BEHAVIOURS);

    /// <summary>Behaviours that are not in the list, because others push them onto a unit.</summary>
    public OrderedDictionary<string, ContentNode> Pushed { get; } = [];

    public static UnitRecipe Read(ContentNode file, IReadOnlyDictionary<string, ContentNode> files)
    {
        var recipe = new UnitRecipe();
        recipe.Merge(file, files);
        return recipe;
    }

    public bool Defines(string behaviour) => m_Behaviours.ContainsKey(behaviour) || Pushed.ContainsKey(behaviour);

    /// <summary>An entry replaces the inherited one of its name in place, and null removes it.</summary>
    private static void MergeEntries(OrderedDictionary<string, ContentNode> entries, ContentNode added)
    {
        bool hasPlace = entries.ContainsKey(OWN_BEHAVIOURS);
        foreach ((string name, ContentNode entry) in added.AsRecord())
        {
            if (entry.Kind == JsonValueKind.Null)
            {
                if (!entries.Remove(name))
                    throw entry.Error($"There is no inherited behaviour \"{name}\" to remove");
            }
            else if (hasPlace && !entries.ContainsKey(name))
            {
                entries.Insert(entries.IndexOf(OWN_BEHAVIOURS), name, entry);
            }
            else
            {
                entries[name] = entry;
            }
        }
    }

    private void Merge(ContentNode file, IReadOnlyDictionary<string, ContentNode> files)
    {
        m_Files.Add(file);
        if (file["like"] is { } like)
        {
            ContentNode parent = files.GetValueOrDefault(like.AsText()) ?? throw like.Error($"There is no unit file \"{like.Text}\"");
            Merge(m_Files.Contains(parent) ? throw like.Error($"\"{like.Text}\" is like itself") : parent, files);
        }

        foreach ((string section, ContentNode value) in file.AsRecord())
            MergeSection(section, value);
    }

    private void MergeSection(string section, ContentNode value)
    {
        switch (section)
        {
            case "like":
                break;
            case "base":
                Base = value;
                break;
            case "template":
                TemplateChanges.Add(value);
                break;
            case "defaults":
                Defaults.AddRange(value.AsRecord());
                break;
            case "behaviours":
                MergeEntries(m_Behaviours, value);
                break;
            case "pushed":
                MergeEntries(Pushed, value);
                break;
            default:
                throw value.Error($"A unit file has no \"{section}\"; it has like, base, template, defaults, behaviours and pushed");
        }
    }
}
