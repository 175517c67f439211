namespace Ironvale.Game.Island;

/// <summary>What designers say about an island (<c>content/islands</c>).</summary>
public sealed class IslandData
{
    /// <summary>Another number is another coast and other groves.</summary>
    public int Seed;

    /// <summary>The models of its plants begin with this name.</summary>
    public string Plants = "";

    public SoilData Soil = new();
    public DaylightData Light = new();
    public SeaData Sea = new();

    /// <param name="name">The name of the file, without its ending.</param>
    public static IslandData Load(string name) => Json.Read<IslandData>(File.ReadAllText(PathOf(name)))!;

    public static bool Exists(string name) => File.Exists(PathOf(name));

    private static string PathOf(string name) => Path.Combine(Resources.Folder, "islands", name + ".json");
}
