namespace Ironvale.Game.Developer;

/// <summary>Finds developer scenes by the names of their classes and opens one at a time.</summary>
public static class DeveloperScenes
{
    private static Scene? s_Open;

    static DeveloperScenes() => Host.OnReset(static () => s_Open = null);

    public static IReadOnlyList<string> Names { get; } = [.. Types.All(typeof(IDeveloperScene)).Select(type => type.Name)];

    /// <returns>False when there is no scene of this name.</returns>
    public static bool Open(string name)
    {
        if (Types.Find(name, typeof(IDeveloperScene)) is not { } type)
            return false;
        if (s_Open != null)
            Scenes.Unload(s_Open);
        s_Open = Scenes.Create(name);
        Scenes.SetActive(s_Open);
        ((IDeveloperScene)Activator.CreateInstance(type)!).Open();
        return true;
    }
}
