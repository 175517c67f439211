/*
 * Holds an authored array of colours, indexed by the BraskColors enum, and hands them out through
 * a single instance that WhenCreated registers. Callers fetch the instance with Get once loading
 * has finished, then ask for a colour by key, or by a preset that is first translated to the key
 * of the same name.
 */
namespace Ironvale.Game;

/// <summary>The palette of named UI colours.</summary>
public sealed class BraskColorManager : BaseLoadingBehaviour
{
    /// <summary>
    /// Matched by name when the type is first used. A preset other than None without a key of the
    /// same name makes Enum.Parse throw, and the whole class then fails to initialise, so a new
    /// preset needs a new key as well.
    /// </summary>
    private static readonly Dictionary<UI.Util.ColorPreset, BraskColors> s_ColorPresetConversion =
        Enum.GetValues<UI.Util.ColorPreset>().Where(static preset => preset != UI.Util.ColorPreset.None)
            .ToDictionary(static preset => preset, static preset => Enum.Parse<BraskColors>(preset.ToString()));

    private static BraskColorManager? s_Singleton;

    /// <summary>
    /// The numeric values are positions in Colors: Brask is 0, Skarn 1, NotEnoughRed 2. Inserting
    /// or moving a key shifts the colours of those after it, so new ones belong at the end.
    /// </summary>
    public enum BraskColors
    {
        Brask,
        Skarn,
        NotEnoughRed,
        EnemyHealthBar,
        AllyHealthBar,
        EnemyLevelBar,
        AllyLevelBar,
        AllianceBrask,
        AllianceSkarn,
        DefeatRed,
        StarFailedColor,
        TimerRed,
        CrateTimer,
        SkarnDarkRed,
        BraskDarkTeal,
        SkarnRed,
        BraskTeal,
        BraskBlue,
        SkarnDarkBlue,
        BraskLightBlue,
        BraskYellow,
        BraskBlueTrans,
        SkarnRedTrans,
        Common,
        Rare,
        Epic,
        Legendary,
        CantUpgradeHQ,
        UpgradeHQ,
        SpeedUpGrey,
        ResupplyRed,
        RechargeGreen,
        ResupplyRedText,
        RechargeGreenText,
        PipDeltaGreen,
        UnitGrey,
        EventPreLight,
        EventPreDark,
        EventActiveLight,
        EventActiveDark,
        EventPostLight,
        EventPostDark,
        BraskPixelBigButtonColor,
        SkarnPixelBigButtonColor,
        BraskPixelButtonColor,
        SkarnPixelButtonColor,
        EventPreLightSkarn,
        EventPreDarkSkarn,
        EventActiveLightSkarn,
        EventActiveDarkSkarn,
        EventPostLightSkarn,
        EventPostDarkSkarn,
        DeployBlockedText,
    }

    /// <summary>One for each key, in their order.</summary>
    [Authored] public Color[] Colors { get; private set; } = [];

    [Authored] public Color MissingColor { get; private set; } = Color.White;

    public static bool Exists() => s_Singleton.Exists();

    public static bool Loaded() => s_Singleton.Exists() && s_Singleton.IsLoadingFinished;

    public static bool IsDoneLoading() => Exists() && Loaded();

    public static BraskColorManager? Get()
    {
        // Only logs: an instance that is still loading is returned all the same, and null only if
        // there is none.
        if (!IsDoneLoading())
            Log.Error("BraskColorManager.Get() No one should be trying to access us, we're not done loading");
        return Exists() ? s_Singleton : null;
    }

    /// <summary>
    /// Keys beyond the end of the array get MissingColor. With ten colours, DefeatRed is the last
    /// to have its own, and StarFailedColor falls back.
    /// </summary>
    public Color GetColor(BraskColors key) => (int)key < Colors.Length ? Colors[(int)key] : MissingColor;

    public bool TryGetColor(UI.Util.ColorPreset preset, out Color color)
    {
        bool isKnown = s_ColorPresetConversion.TryGetValue(preset, out BraskColors key);
        // White goes with a result of false. A known preset whose key has no colour still returns
        // true, with MissingColor.
        color = isKnown ? GetColor(key) : Color.White;
        return isKnown;
    }

    public IEnumerable<(BraskColors Key, Color Color)> GetAllColors() => Enum.GetValues<BraskColors>().Select(key => (key, GetColor(key)));

    protected override void WhenCreated() => s_Singleton = this;
}
