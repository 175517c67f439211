/*
 * Measures frame times and writes them with facts about the build, device and battle onto a small
 * plate. F3 or Show toggles the canvas, which Build creates once. While it is visible, EachFrame
 * gathers the figures of a window of about ten seconds, and Write prints them at most four times a
 * second. Restart empties the window when it is full or when Show is called.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>
/// A developer overlay, toggled with F3: frame rate, camera position, build and player, pending downloads and server latency.
/// </summary>
public sealed class DebugHUD : Behaviour
{
    private const float WINDOW = 10, REFRESH = .25f;
    private const int ORDER = 14000;

    private static readonly Color s_Good = Color.Parse("58E08F"), s_Fair = Color.Parse("FFCB45"), s_Poor = Color.Parse("FF6A5C");

    private SceneObject? m_Canvas;
    private Text m_FPSText = null!;
    private Text m_BuildInfo = null!;
    private float m_Time;
    /// <summary>
    /// The longest frame time of the window, which gives the lowest rate; m_High holds the
    /// shortest. Write turns both into rates by dividing 1 by them.
    /// </summary>
    private float m_Low;
    private float m_High;
    private float m_NextRefresh;
    private int m_Frames;

    public void Show(bool show)
    {
        if (m_Canvas == null)
            Build();
        // Only the child canvas is switched off, not this object, so EachFrame goes on listening
        // for F3 while the overlay is hidden.
        m_Canvas!.Active = show;
        Restart();
    }

    /// <summary>Narrows the safe zone of the screens that are opened from now on.</summary>
    public static void ShowNotch(bool show)
    {
        if (show)
            BraskDebugOptions.SimulateIBrow.Set();
        else
            BraskDebugOptions.SimulateIBrow.Clear();
    }

    public static bool IsShowingNotch() => BraskDebugOptions.SimulateIBrow.IsSet();

    public bool IsShowing() => m_Canvas is { ActiveInTree: true };

    protected override void WhenCreated() => Object.KeepAcrossScenes();

    /// <summary>Built on first use, when its sprites are available.</summary>
    private void Build()
    {
        m_Canvas = World.CreateRect("Overlay", Transform);
        m_Canvas.Add<CanvasScaler>();
        m_Canvas.Add<Canvas>().SortingOrder = ORDER;
        RectTransform plate = Kit.Place(m_Canvas.Transform, "Plate", Align.Lower, 0, 6, 620, 96);
        Kit.Show(plate, "Plate");
        m_FPSText = Kit.Write(Kit.Place(plate, "Rate", Align.UpperLeft, 14, -6, 590, 20), "", "Counter", 16);
        m_BuildInfo = Kit.Write(Kit.Place(plate, "Facts", Align.UpperLeft, 14, -26, 590, 64), "", "Strong", 13, null, Align.UpperLeft);
        m_BuildInfo.Wrap = true;
    }

    protected override void EachFrame()
    {
        if (Keys.Pressed(Key.F3))
            Show(!IsShowing());
        // This also keeps Write from the text fields before Build has set them.
        if (!IsShowing())
            return;
        // Tested before the frame is added, so a fresh window already holds the current frame when
        // Write divides by its time.
        if (m_Time > WINDOW)
            Restart();
        m_Frames++;
        m_Time += Time.RealStep;
        m_Low = MathF.Max(m_Low, Time.RealStep);
        m_High = MathF.Min(m_High, Time.RealStep);
        m_NextRefresh -= Time.RealStep;
        if (m_NextRefresh > 0)
            return;
        m_NextRefresh = REFRESH;
        Write();
    }

    private void Restart()
    {
        m_Time = 0;
        m_Frames = 0;
        // Start values that the first frame replaces: any step is longer than 0 and shorter than
        // the maximum.
        m_Low = 0;
        m_High = float.MaxValue;
    }

    private void Write()
    {
        // The mean over the window, not the rate of the last frame: 40 frames in 2 s give 20,
        // shown in the fair colour. A longest frame of .1 s adds 10 as the low.
        float rate = m_Frames / m_Time;
        m_FPSText.Color = rate switch
        {
            > 24 => s_Good,
            > 14 => s_Fair,
            _ => s_Poor,
        };
        Vector3 eye = BraskUtil.GetMainCamera()?.Transform.Position ?? Vector3.Zero;
        m_FPSText.Value = $"{rate:0} FPS ({1 / m_Low:0}, {1 / m_High:0})   ({eye.X:0.0}, {eye.Y:0.0}, {eye.Z:0.0})   {ServerTime.UtcNow:yyyy-MM-dd HH:mm:ss}";
        m_BuildInfo.Value = string.Join("   ", GetFacts());
    }

    /// <summary>
    /// Runs lazily while Write joins the parts, so the facts are looked up only at a refresh. A
    /// fact that doesn't apply is left out, and the line closes up.
    /// </summary>
    private static IEnumerable<string> GetFacts()
    {
        SettingsData build = SettingsData.Instance!;
        yield return $"svn: {build.GetSvnRevision()}  tc: {build.GetTeamCityBuildNum()}  env: {build.GetBuildEnv()}";
        if (PlayerWallet.Get() is { } wallet)
            yield return $"uid: {wallet.GetUserID()}";
        yield return "abv: " + (EndpointManager.GetBundleVersionFromCurrentEndpoint() is >= 1 and var version ? $"{version}" : "latest");
        yield return $"{Device.GraphicsName} Quality: {QualityManager.GetQuality()}";
        yield return $"scrn: {Display.Width}x{Display.Height} safe: {SafeZone.Width:0}x{Display.Height}";
        if (Modes.Current is GameMode.Battle or GameMode.Replay && BattleInitData.Get() is var battle)
            yield return battle.IsPvp() ? $"oppid: {battle.GetPvpOpponentID()}" : $"pveid: {battle.GetPveDataID()} base: {battle.GetPveBaseName()}";
        if (BraskABM.Exists() && BraskABM.Instance.GetDownloadCount() is > 0 and var downloads)
            yield return $"dls: {downloads}";
        yield return $"ping: {(int)LagManager.AvgLag}ms";
    }
}
