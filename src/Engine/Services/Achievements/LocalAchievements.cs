using System.Globalization;

namespace Ironvale.Engine;

/// <summary>
/// Keeps achievements in a file of the data folder. It has no overlay of its own; the game draws the notice, and the list from what the
/// player has achieved on all devices.
/// </summary>
public sealed class LocalAchievements : IPlatformAchievements
{
    /// <summary>One line for each achievement: its id, a blank, and its steps or <see cref="UNLOCKED"/>.</summary>
    private const string FILE = "achievements.txt";
    private const string UNLOCKED = "unlocked";

    /// <summary>Called with the id of an achievement when it is first unlocked.</summary>
    public Action<string>? ShowNotice { get; set; }

    public Action? ShowUnlocked { get; set; }

    public void Unlock(string id, Action<bool> done)
    {
        OrderedDictionary<string, string> states = Read();
        if (states.GetValueOrDefault(id) != UNLOCKED)
            ShowNotice?.Invoke(id);
        states[id] = UNLOCKED;
        done(Write(states));
    }

    public void Increment(string id, int steps, Action<bool> done)
    {
        OrderedDictionary<string, string> states = Read();
        if (int.TryParse(states.GetValueOrDefault(id, "0"), CultureInfo.InvariantCulture, out int before))
            states[id] = (before + steps).ToString(CultureInfo.InvariantCulture);
        done(Write(states));
    }

    public void ShowList() => ShowUnlocked?.Invoke();

    private static OrderedDictionary<string, string> Read()
    {
        OrderedDictionary<string, string> states = [];
        foreach (string line in Files.ReadText(FILE)?.Split('\n') ?? [])
        {
            if (line.Split(' ') is [var id, var state])
                states[id] = state;
        }

        return states;
    }

    private static bool Write(OrderedDictionary<string, string> states) =>
        Files.WriteText(FILE, string.Join('\n', states.Select(static state => $"{state.Key} {state.Value}")));
}
