namespace Ironvale.Game.Island;

/// <summary>The design data of an island (<c>content/islands</c>).</summary>
public sealed class IslandData
{
    /// <summary>Determines the coastline and the groves.</summary>
    public int Seed;

    /// <summary>The name of a file in <c>content/islands/coasts</c>.</summary>
    public string Coast = "home";

    /// <summary>Name prefix of its plant models.</summary>
    public string Plants = "";

    public SoilData Soil = new();
    public DaylightData Light = new();
    public SeaData Sea = new();

    /// <param name="name">The file name without extension.</param>
    public static IslandData Load(string name) => Json.Read<IslandData>(File.ReadAllText(PathOf(name)))!;

    public static bool Exists(string name) => File.Exists(PathOf(name));

    public CoastData LoadCoast() => Json.Read<CoastData>(File.ReadAllText(PathOf(Path.Combine("coasts", Coast))))!;

    public IslandShape CreateShape() => new(Seed, LoadCoast());

    private static string PathOf(string name) => Path.Combine(Resources.Folder, "islands", name + ".json");
}
