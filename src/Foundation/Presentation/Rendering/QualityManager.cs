/*
 * Holds the quality level of the device and turns it into display, shader and render scale
 * settings. On creation the level comes from the saved preference, and it is applied at the start,
 * before any lookup is needed. UpdateQuality later replaces it with the level from the device
 * table, saves that and applies it again. The render scale also depends on the display size, so it
 * is fitted anew whenever the display changes while this is enabled.
 */
namespace Ironvale.Game;

/// <summary>Chooses the graphics quality for this device and saves it for the next start.</summary>
public sealed class QualityManager : Behaviour
{
    private const string KEY = "QualitySetting";
    private const int WIDE = 1920, NARROW = 1280;
    private const int REDUCED_LOD = 100;

    private static QualityManager? s_Singleton;

    private DeviceQuality m_Quality = DeviceQuality.High;

    public static QualityManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static DeviceQuality GetQuality() => Get()?.m_Quality ?? DeviceQuality.High;

    public static void CacheQuality(DeviceQuality quality) => Prefs.SetText(KEY, quality.ToString());

    /// <summary>
    /// TryParse also accepts numbers, so IsDefined rejects those that match no level. Missing or
    /// unreadable text gives High.
    /// </summary>
    public static DeviceQuality GetCachedQuality() =>
        Enum.TryParse(Prefs.GetText(KEY), out DeviceQuality quality) && Enum.IsDefined(quality) ? quality : DeviceQuality.High;

    /// <summary>Looks up the device; the design tables must be loaded.</summary>
    public void UpdateQuality()
    {
        string device = $"gpu: {Device.GraphicsName} device: {Device.Model}";
        DeviceData? row = DeviceDB.Instance.Get(Device.GraphicsName, Device.Model);
        if (row != null)
            Log.Info("QualityManager: Found data for " + device);
        else
            Log.Warning("QualityManager: No data for " + device);
        // A device without a row counts as Low. If the level equals the current one, nothing is
        // saved or applied again.
        DeviceQuality quality = row?.Quality ?? DeviceQuality.Low;
        if (quality == m_Quality)
            return;
        m_Quality = quality;
        CacheQuality(quality);
        ApplyQualitySetting();
    }

    public void ApplyQualitySetting()
    {
        Log.Info("QualityManager: " + m_Quality);
        Display.VerticalSync = m_Quality != DeviceQuality.VeryLow;
        Shader.MaximumLod = m_Quality == DeviceQuality.High ? Shader.FULL_LOD : REDUCED_LOD;
        Graphics.AntiAliasing = m_Quality > DeviceQuality.VeryLow;
        FitRenderScale();
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        m_Quality = GetCachedQuality();
    }

    protected override void WhenEnabled() => Display.Changed += FitRenderScale;

    protected override void WhenDisabled() => Display.Changed -= FitRenderScale;

    protected override void WhenStarted() => ApplyQualitySetting();

    /// <summary>If the display has more pixels than the quality level allows, the world is rendered smaller and upscaled.</summary>
    private void FitRenderScale()
    {
        // The limit is a 16:9 area whose width depends on the level, so 1920 gives a height of
        // 1080.
        int width = m_Quality >= DeviceQuality.Medium ? WIDE : NARROW, height = Maths.Round(width / Util.ASPECT_16_9);
        // The full scale is restored first, so a display that has become small enough loses its
        // earlier reduction.
        Graphics.Scale = 1;
        if (Display.Width * Display.Height <= width * height)
            return;

        // Compares the aspects without rounding.
        int wider = Display.Width * height - width * Display.Height;
        if (wider != 0)
            Log.Info($"QualityManager: Stretching {(wider > 0 ? "horizontally" : "vertically")}");
        // The side that is relatively shorter sets the scale. With a limit of 1920x1080, a
        // 3440x1440 display is wider, so the scale is 1080 / 1440 = 0.75 and the world is rendered
        // at 2580x1080.
        Graphics.Scale = wider > 0 ? (float)height / Display.Height : (float)width / Display.Width;
        Log.Info($"QualityManager: Setting resolution to {Maths.Round(Display.Width * Graphics.Scale)}x{Maths.Round(Display.Height * Graphics.Scale)}, "
            + $"native {Display.Width}x{Display.Height}");
    }
}
