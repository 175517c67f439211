namespace Ironvale.Game.Core;

/// <summary>A switch of developers, kept from run to run. In players' runs all are off, whatever is stored.</summary>
/// <param name="name">Shown in lists; the switch's argument is stored under it.</param>
/// <param name="index">Its bit among all switches, 0 to 63.</param>
/// <param name="hasArgument">A text belongs to it.</param>
public sealed class DebugOption(string name, int index, bool hasArgument = false)
{
    private const string LOW = "DebugOptionsMask_Low", HIGH = "DebugOptionsMask_High";

    static DebugOption() => Host.OnReset(static () => IsDeveloperRun = false);

    /// <summary>The run was started with the developers' tools.</summary>
    public static bool IsDeveloperRun { get; set; }

    public string Name => name;

    public bool HasArgument => hasArgument;

    /// <summary>Empty when none is stored.</summary>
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
