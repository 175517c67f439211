namespace Ironvale.Game.Island;

/// <summary>The design data of an island (<c>content/islands</c>).</summary>
public sealed class IslandData
{
    private const string FOLDER = "islands";

    /// <summary>A file next to the islands, made by the content build: the island of each level.</summary>
    private const string LEVELS = "levels";

    /// <summary>Determines the coastline and the groves.</summary>
    public int Seed;

    /// <summary>A file in <c>content/islands/coasts</c>, if not the one with the island's name: the home islands share theirs.</summary>
    public string? Coast;

    /// <summary>Name prefix of its plant models.</summary>
    public string Plants = "";

    /// <summary>What scenery covers of the water; surf runs round it.</summary>
    public CoastStroke[] Footings = [];

    public SoilData Soil = new();
    public DaylightData Light = new();
    public SeaData Sea = new();

    /// <summary>The file name without extension.</summary>
    public string Name { get; private set; } = "";

    /// <summary>The text of its files.</summary>
    public string Source { get; private set; } = "";

    /// <param name="name">The file name without extension.</param>
    public static IslandData Load(string name)
    {
        string text = File.ReadAllText(PathOf(name));
        IslandData island = Json.Read<IslandData>(text)!;
        island.Name = name;
        island.Source = text + File.ReadAllText(island.CoastPath);
        return island;
    }

    /// <summary>Returns the island of a level without loading the level, or null if the level has none.</summary>
    public static string? NameOf(string level) => Json.Read<Dictionary<string, string>>(File.ReadAllText(PathOf(LEVELS)))!.GetValueOrDefault(level);

    public static bool Exists(string name) => File.Exists(PathOf(name));

    public CoastData LoadCoast() => Json.Read<CoastData>(File.ReadAllText(CoastPath))!;

    public IslandShape CreateShape() => new(Seed, LoadCoast());

    /// <param name="content">The folder of the packed content.</param>
    public static void WriteLevels(string content, Dictionary<string, string> islands) =>
        SafeFile.Write(Path.Combine(content, FOLDER, LEVELS + ".json"), Json.Write(islands));

    private string CoastPath => PathOf(Path.Combine("coasts", Coast ?? Name));

    private static string PathOf(string name) => Path.Combine(Resources.Folder, FOLDER, name + ".json");
}
