namespace Ironvale.Game.Island;

/// <summary>
/// The island on which the player was at home last, and what stood there. He will most likely see the same next time, so
/// it can be made before anybody knows.
/// </summary>
internal sealed class LastIsland
{
    private const string KEY = "LastIsland";

    /// <summary>The name of its file.</summary>
    public string Data = "";
    public Plot[] Plots = [];
    public Road[] Trails = [];

    /// <summary>None before the first time, and when this version of the game has no such island.</summary>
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
