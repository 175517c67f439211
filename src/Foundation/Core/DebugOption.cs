namespace Ironvale.Game.Core;

/// <summary>A persistent developer switch. Outside developer runs it is off, whatever is stored, unless it is allowed in releases.</summary>
public sealed class DebugOption
{
    /// <summary>The switches that are on, and those that have been set or cleared at all.</summary>
    private const string MASK_KEY = "DebugOptionsMask", SET_KEY = "DebugOptionsSet";

    private static readonly List<DebugOption> s_Options = [];

    /// <summary>Read once, because units test their switches every frame.</summary>
    private static (long Mask, long Set)? s_Stored;

    static DebugOption() => Host.OnReset(static () =>
    {
        IsDeveloperRun = false;
        s_Stored = null;
    });

    /// <param name="name">The display name, and the key under which the argument is stored.</param>
    /// <param name="index">Its bit among all switches, 0 to 63.</param>
    public DebugOption(
        string name, int index, DefaultSetting setting = DefaultSetting.Off, ArgumentType argType = ArgumentType.None, bool allowInRelease = false)
    {
        Name = name;
        Mask = 1L << index;
        Default = setting;
        ArgType = argType;
        Release = allowInRelease;
        RegisterOption(this);
    }

    /// <summary>The state until it is set or cleared. A developer run counts as the editor.</summary>
    public enum DefaultSetting
    {
        Off,
        On,
        OnInEditor,
        OnDevice,
    }

    public enum ArgumentType
    {
        None,
        String,
    }

    /// <summary>True if the game was started with the developer tools.</summary>
    public static bool IsDeveloperRun { get; set; }

    public string Name { get; }

    public long Mask { get; }

    public DefaultSetting Default { get; }

    public ArgumentType ArgType { get; }

    public bool Release { get; }

    private static (long Mask, long Set) Stored => s_Stored ??= (GetLong(MASK_KEY), GetLong(SET_KEY));

    /// <summary>Sorted by name.</summary>
    public static IEnumerable<DebugOption> AllOptions()
    {
        System.Runtime.CompilerServices.RuntimeHelpers.RunClassConstructor(typeof(BraskDebugOptions).TypeHandle);
        return s_Options.OrderBy(static option => option.Name, StringComparer.Ordinal);
    }

    public bool IsSet()
    {
        if (!IsDeveloperRun && !Release)
            return false;
        if ((Stored.Set & Mask) != 0)
            return (Stored.Mask & Mask) != 0;
        DefaultSetting onHere = IsDeveloperRun ? DefaultSetting.OnInEditor : DefaultSetting.OnDevice;
        return Default == DefaultSetting.On || Default == onHere;
    }

    public void Set() => Store(Stored.Mask | Mask);

    public void Clear() => Store(Stored.Mask & ~Mask);

    /// <summary>Empty if none is stored.</summary>
    public string GetArg() => Prefs.GetText(Name);

    public void SetArg(string argument) => Prefs.SetText(Name, argument);

    private static void RegisterOption(DebugOption option)
    {
        if (s_Options.Exists(other => other.Mask == option.Mask))
            Log.Error($"DebugOptionsManager.RegisterOption() Mask {option.Mask} for option {option.Name} is already registered");
        else
            s_Options.Add(option);
    }

    private static long GetLong(string key) => ((long)Prefs.GetInt(key + "_High") << 32) | (uint)Prefs.GetInt(key + "_Low");

    private static void SetLong(string key, long value)
    {
        Prefs.SetInt(key + "_Low", (int)value);
        Prefs.SetInt(key + "_High", (int)(value >> 32));
    }

    private void Store(long mask)
    {
        s_Stored = (mask, Stored.Set | Mask);
        SetLong(MASK_KEY, Stored.Mask);
        SetLong(SET_KEY, Stored.Set);
    }
}
