namespace Ironvale.Game.Core;

/// <summary>A persistent developer switch. Outside developer runs all switches are off, whatever is stored.</summary>
/// <param name="name">The display name, and the key under which the argument is stored.</param>
/// <param name="index">Its bit among all switches, 0 to 63.</param>
/// <param name="hasArgument">Whether it has a text argument.</param>
public sealed class DebugOption(string name, int index, bool hasArgument = false)
{
    private const string LOW = "DebugOptionsMask_Low", HIGH = "DebugOptionsMask_High";

    static DebugOption() => Host.OnReset(static () => IsDeveloperRun = false);

    /// <summary>True if the game was started with the developer tools.</summary>
    public static bool IsDeveloperRun { get; set; }

    public string Name => name;

    public bool HasArgument => hasArgument;

    /// <summary>Empty if none is stored.</summary>
    public string Argument
    {
        get => Prefs.GetText(name);
        set => Prefs.SetText(name, value);
    }

    private string Half => index < 32 ? LOW : HIGH;

    private int Bit => 1 << (index & 31);

    public bool IsSet() => IsDeveloperRun && (Prefs.GetInt(Half) & Bit) != 0;

    public void Set() => Prefs.SetInt(Half, Prefs.GetInt(Half) | Bit);

    public void Clear() => Prefs.SetInt(Half, Prefs.GetInt(Half) & ~Bit);
}
