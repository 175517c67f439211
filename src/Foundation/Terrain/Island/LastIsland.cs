namespace Ironvale.Game.Island;

/// <summary>
/// The player's last home island and its buildings. The next session most likely shows the same, so it can be generated before login.
/// </summary>
internal sealed class LastIsland
{
    private const string KEY = "LastIsland";

    /// <summary>The island's file name.</summary>
    public string Data = "";
    public Plot[] Plots = [];
    public Road[] Trails = [];
    public WornGround? Wear;

    /// <summary>Returns null on the first run, or if this version of the game has no such island.</summary>
    public static LastIsland? Load()
    {
        try
        {
            return Json.Read<LastIsland>(Prefs.GetText(KEY, "{}")) is { } last && IslandData.Exists(last.Data) ? last : null;
        }
        catch (System.Text.Json.JsonException)
        {
            return null;
        }
    }

    public void Save() => Prefs.SetText(KEY, Json.Write(this));
}
