using Ironvale.ContentBuild.Packing;

namespace Ironvale.ContentBuild.Data;

/// <summary>
/// The battle template of every soldier and building, "Troop_Bosun_Battle01", and its behaviour assets, "Troop_Bosun_Attack".
/// They are made from the card's file in <c>content/units</c> and its row in the tables.
/// </summary>
internal sealed class BattleTemplates : IAssetSource
{
    private const string FOLDER = "units", KINDS = FOLDER + "/kinds/";

    public IEnumerable<AssetFile> Find(string content, string work)
    {
        // Faults in the tables are reported where the sheets are made.
        var design = new DesignFolder(Path.Combine(content, "data"), []);
        Dictionary<string, ContentNode> files = ReadFiles(content);
        List<UnitCard> cards = GetCards(design);
        AssetFile[] assets = [.. cards.SelectMany(card => new UnitAssetWriter(card, UnitRecipe.Read(FileOf(card, files), files)).Write())];
        CheckUse(files, cards);
        return assets;
    }

    /// <summary>Only kinds are files without a card.</summary>
    private static void CheckUse(Dictionary<string, ContentNode> files, List<UnitCard> cards)
    {
        HashSet<string> names = [.. cards.SelectMany(static card => new[] { card.Name, card.Row["Name"] })];
        foreach ((string name, ContentNode file) in files)
        {
            if (!names.Contains(name) && !file.File.StartsWith(KINDS, StringComparison.Ordinal))
                throw file.Error($"{name} has no row in soldiers.csv or buildings.csv");
        }
    }

    /// <summary>The minimum range of every card whose weapon has one.</summary>
    public static Dictionary<string, float> GetMinRanges(string content, DesignFolder design)
    {
        Dictionary<string, ContentNode> files = ReadFiles(content);
        return (from card in GetCards(design)
                from behaviour in UnitRecipe.Read(FileOf(card, files), files).Behaviours
                let range = behaviour.Value["m_MinRange"]
                where range != null
                group range.AsNumber<float>() by card.Name).ToDictionary(static ranges => ranges.Key, static ranges => ranges.Min());
    }

    private static List<UnitCard> GetCards(DesignFolder design) =>
    [
        .. design["soldiers"].Select(static row => new UnitCard(row["Name"], row.Choice<Faction>("Faction"), row)),
        .. design["buildings"].Select(static row => new UnitCard("B" + row["Name"], Faction.Brask, row)),
        .. design["buildings"].Select(static row => new UnitCard("S" + row["Name"], Faction.Skarn, row)),
    ];

    /// <summary>The two sides of a building share the file with the name of their row, unless one has a file of its own.</summary>
    private static ContentNode FileOf(UnitCard card, Dictionary<string, ContentNode> files) =>
        files.GetValueOrDefault(card.Name) ?? files.GetValueOrDefault(card.Row["Name"])
        ?? throw new ContentException(
            $"{FOLDER}/{FolderOf(card)}/{card.Row["Name"]}.json", 1, "This file is missing; it can be as short as { \"like\": \"Troop\" }");

    private static string FolderOf(UnitCard card) => card.Row.File.Name == "buildings" ? "buildings" : card["Side"].ToLowerInvariant();

    private static Dictionary<string, ContentNode> ReadFiles(string content)
    {
        Dictionary<string, ContentNode> files = [];
        foreach (string path in Directory.EnumerateFiles(Path.Combine(content, FOLDER), "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            ContentNode file = ContentNode.Parse(Path.GetRelativePath(content, path).Replace('\\', '/'), File.ReadAllBytes(path));
            if (!files.TryAdd(Path.GetFileNameWithoutExtension(path), file))
                throw file.Error($"Another file below {FOLDER} has this name already");
        }

        return files;
    }
}
