/*
 * Keeps a single cover alive across scenes and fills it with a background, the progress of
 * GameFlowManager, the download size and a hint. A transition calls Show at its start and Hide at
 * its end, then polls IsHideComplete; without a screen these calls do nothing and hiding counts as
 * complete. AfterFrame refreshes the display while the cover is up, and afterwards frees the
 * background as soon as hiding is complete. The background kind in m_LoadingType also decides
 * whether the bar and a hint are shown.
 */
using System.Globalization;

namespace Ironvale.Game;

/// <summary>Covers the screen during a mode change with a progress bar, a status text and a hint.</summary>
public sealed class LoadingScreen : Behaviour
{
    private const string SKIP_STORY_KEY = "SkipInstallStory";
    private const float MIN_LOAD_DURATION = 0.5f;
    private const float UI_UPDATE_INTERVAL = 0.1f;
    private const float SHOW_BYTES_TEXT_DURATION = 0.5f;

    private static readonly string[] s_Dots = [" ", " .", " ..", " ..."];

    private static LoadingScreen? s_Singleton;

    private LoadingBackground m_LoadingType;
    private SceneObject? m_LoadingBG;
    private ILoadingScreenController? m_Controller;
    private float m_UIUpdateTimer;
    /// <summary>
    /// Starts at the limit, which UpdateDownload takes as "no recent download". From zero, each
    /// wait would open with a download size for half a second.
    /// </summary>
    private float m_TimeSinceDownloadFinished = SHOW_BYTES_TEXT_DURATION;
    private float m_LoadDuration;
    private ulong m_Downloaded;
    private int m_Index;
    private int m_HintIndex = -1;
    private bool m_Done;

    /// <summary>The visible cover.</summary>
    [Authored] public SceneObject? MainObject { get; private set; }
    [Authored] public ProgressBar? LoadingBar { get; private set; }
    [Authored] public Text? LoadingPercentText { get; private set; }
    [Authored] public Text? LoadingText { get; private set; }
    [Authored] public Text? Hints { get; private set; }

    private static LoadingScreen? Current => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>True while the cover is up; further loads are part of the same wait.</summary>
    public static bool IsShown => Current is { m_Done: false };

    /// <summary>Uploads the background texture to the GPU in advance, which takes a moment.</summary>
    public static void Prepare() => Find(ChooseBackground())?.Get<Image>()?.Sprite?.Texture.Send();

    public static void Show() => Current?.ShowCover();

    public static void Hide() => Current?.HideCover();

    /// <summary>The screen stays for a minimum time, and for as long as its background requires.</summary>
    public static bool IsHideComplete() =>
        Current is not { } screen || (screen.m_LoadDuration > MIN_LOAD_DURATION && screen.m_Controller?.IsHideComplete() != false);

    public static void RefreshBackground()
    {
        if (IsShown)
            Current?.UpdateBackground();
    }

    /// <summary>Shows the story of the first installation, which stays until the player dismisses it.</summary>
    public static void ShowStory()
    {
        if (Prefs.GetInt(SKIP_STORY_KEY) != 0)
            return;
        Current?.ChangeBackground(LoadingBackground.Install);
        // UpdateBackground keeps the install background once it is set, so this call only fits the
        // bar, the texts and the hint to it.
        Current?.UpdateBackground();
    }

    /// <summary>No later installation tells the story.</summary>
    public static void SkipStory() => Prefs.SetInt(SKIP_STORY_KEY, 1);

    public static void SetLoadingTextEnabled(bool enabled) => Current?.LoadingText?.Object.Active = enabled;

    protected override void WhenCreated()
    {
        // A further copy of the screen removes itself, so the one in use keeps its state.
        if (s_Singleton.Exists())
        {
            Log.Info($"LoadingScreen already exists, destroying {Name} in scene {Object.Scene?.Name}");
            World.Destroy(Object);
            return;
        }

        s_Singleton = this;
        Object.KeepAcrossScenes();
        // The cover is up from its creation. If nothing hides it before the first transition,
        // OpenProgress finds it shown and lets the bar run on.
        ShowCover();
    }

    protected override void AfterFrame()
    {
        // Counts from Show and runs on after Hide, so a load of 0.2 seconds keeps IsHideComplete
        // false for another 0.3.
        m_LoadDuration += Time.RealStep;

        // The player reads the story and questions in peace.
        Host.IsLoadingUrgent = !m_Done && LoadingText!.Object.Active && !UI.ServerScreen.IsOpen();
        // The background outlives HideCover, because its controller must still be there to say
        // when it has finished. Removing it sets the type to None, which keeps the second branch
        // from running again.
        if (!m_Done)
            UpdateLoadingUI();
        else if (m_LoadingType != LoadingBackground.None && IsHideComplete())
            FreeBackground();
    }

    /// <summary>
    /// Also runs while the cover is already up, when a queued mode follows. The minimum time and
    /// the download size then begin anew, but a background of the same kind stays in place.
    /// </summary>
    private void ShowCover()
    {
        Log.Info($"[LoadingScreen] Show {Time.RealNow:F2}");
        MainObject!.Active = true;
        m_UIUpdateTimer = 0;
        m_TimeSinceDownloadFinished = SHOW_BYTES_TEXT_DURATION;
        m_LoadDuration = 0;
        m_Downloaded = 0;
        m_Done = false;
        Graphics.ShowsWorld = false;
        Graphics.IsStill = false;
        UpdateBackground();
    }

    private void HideCover()
    {
        Log.Info($"[LoadingScreen] Hide {Time.RealNow:F2}");
        m_Done = true;
        Host.IsLoadingUrgent = false;
        Graphics.ShowsWorld = true;
        MainObject!.Active = false;
        m_Controller?.Hide();
    }

    /// <summary>The story of the first installation stays until the player has read it.</summary>
    private void UpdateBackground()
    {
        if (m_LoadingType != LoadingBackground.Install)
            ChangeBackground(ChooseBackground());
        // Read only after the possible change above, since a tutorial chunk may name any kind of
        // background, including the install one.
        bool showsBar = m_LoadingType != LoadingBackground.Install;
        LoadingBar!.Object.Active = showsBar;
        LoadingText!.Object.Active = showsBar;
        LoadingPercentText!.Align = showsBar ? Align.Right : Align.Center;
        UpdateHint();
    }

    private static LoadingBackground ChooseBackground()
    {
        // Before the tutorial is initialized it cannot name a current chunk, so the splash is
        // shown. Later a chunk that names Skarn gets that background, while a chunk that names
        // None, or no chunk at all, leads to Default.
        if (TutorialManager.Get() is not { } tutorial || !tutorial.IsInitialized())
            return LoadingBackground.Splash;
        return tutorial.TryGetCurrentOnRailsChunk(out TutorialChunkGameState? chunk) && chunk.LoadingScreenBackground != LoadingBackground.None
            ? chunk.LoadingScreenBackground
            : LoadingBackground.Default;
    }

    private void ChangeBackground(LoadingBackground kind)
    {
        // Both conditions count: a background of the right kind is not rebuilt, which would
        // restart its story, but one whose object is gone must be made again.
        if (kind == m_LoadingType && m_LoadingBG.Exists())
            return;
        RemoveBackground();
        // Must follow RemoveBackground, which sets the type to None. It is set even if no template
        // is found; the bar and the hint then still fit the kind, and the next call tries again
        // because no object exists.
        m_LoadingType = kind;
        if (Find(kind) is not { } template)
            return;
        m_LoadingBG = World.Copy(template, parent: Transform);
        // The first place among the siblings puts the background behind the bar and the texts.
        m_LoadingBG.Transform.SiblingIndex = 0;
        // A background without a controller leaves this null, and IsHideComplete then asks only
        // for the minimum time.
        m_Controller = m_LoadingBG.GetBelow<ILoadingScreenController>();
    }

    private static Template? Find(LoadingBackground kind) => Resources.Load<Template>($"LoadingScreen/{TemplateOf(kind)}");

    private static string TemplateOf(LoadingBackground kind) => kind switch
    {
        LoadingBackground.Install => "InstallLoadingScreen",
        LoadingBackground.Skarn => "SkarnTutorialLoadingScreen",
        LoadingBackground.Brask => "BraskTutorialLoadingScreen",
        LoadingBackground.Splash => "SplashLoadingScreen",
        _ => "BaseLoadingScreen",
    };

    /// <summary>It fills the screen, and its texture would stay on the GPU for the whole session.</summary>
    private void FreeBackground()
    {
        // The texture is reached through the copy's image, so it must be freed before the copy is
        // destroyed.
        if (m_LoadingBG.Exists())
            m_LoadingBG.Get<Image>()?.Sprite?.Texture.Free();
        RemoveBackground();
    }

    private void RemoveBackground()
    {
        if (m_LoadingBG.Exists())
            World.Destroy(m_LoadingBG);
        m_LoadingBG = null;
        m_Controller = null;
        m_LoadingType = LoadingBackground.None;
    }

    private void UpdateLoadingUI()
    {
        float percent = GameFlowManager.Progress.Percent;
        LoadingBar!.Value = percent;
        // The bar moves every frame, the rest about ten times a second. UpdateDownload depends on
        // this pace, because it adds one interval for each call instead of measuring time.
        m_UIUpdateTimer -= Time.RealStep;
        if (m_UIUpdateTimer > 0)
            return;
        m_UIUpdateTimer = UI_UPDATE_INTERVAL;
        m_Index = (m_Index + 1) % s_Dots.Length;
        // The hint may have been missing when the cover went up, for example because the database
        // was not available yet, so the search is repeated until one is visible. A visible hint is
        // left alone.
        if (!Hints!.Object.Active)
            UpdateHint();

        bool isDownloading = UpdateDownload(out ulong total);
        LoadingText!.Value = LocUtil.Localize(isDownloading ? "Text_FE_Installing" : "Text_FE_Loading") + s_Dots[m_Index];
        // The story has no bar and so no percentage, but a download size appears over any
        // background. Without a download, 0.456 is shown as 46%.
        LoadingPercentText!.Object.Active = isDownloading || (m_LoadingType != LoadingBackground.Install && percent > 0.001f);
        LoadingPercentText.Value = isDownloading
            ? $"{UIUtil.BytesToMB(m_Downloaded)}MB / {UIUtil.BytesToMB(total)}MB"
            : MathF.Round(percent * 100).ToString(CultureInfo.InvariantCulture) + "%";
    }

    /// <summary>The download size stays visible briefly after the last byte and never decreases.</summary>
    private bool UpdateDownload(out ulong total)
    {
        total = 0;
        ulong current = 0;
        if (BraskABM.IsInitialized())
            BraskABM.Instance.GetBytes(out current, out total);
        // Zero while bytes are outstanding, then 0.1 more with each call, so the size disappears
        // after about five calls. Before the bundle manager is initialized both counts are 0,
        // which does not count as a download.
        m_TimeSinceDownloadFinished = current < total ? 0 : m_TimeSinceDownloadFinished + UI_UPDATE_INTERVAL;
        // Holds the highest count of this wait. If the counts fall back to 0 of 0 after 30 MB, the
        // text still says 30 of 30.
        m_Downloaded = Math.Max(m_Downloaded, current);
        total = Math.Max(total, m_Downloaded);
        return m_TimeSinceDownloadFinished < SHOW_BYTES_TEXT_DURATION;
    }

    private void UpdateHint()
    {
        // FindHint moves on to another hint with each call, so a new cover brings a new one. The
        // Skarn, Brask and Splash backgrounds have no hint.
        string? key = m_LoadingType switch
        {
            LoadingBackground.Default when DBManager.IsDataAvailable => FindHint(),
            LoadingBackground.Install => "Text_Install_Hint",
            _ => null,
        };
        bool hasHint = key != null && LocUtil.KeyExists(key);
        Hints!.Object.Active = hasHint;
        if (hasHint)
            Hints.Value = LocUtil.Localize(key!);
    }

    /// <summary>Returns the next hint that applies to this player; the first of a session is random.</summary>
    private string? FindHint()
    {
        List<LoadingHint> hints = HintDB.GetValues();
        // The lower limit of 1 keeps the random range valid for an empty list, which the loop then
        // skips. Later searches begin after the last hint shown: with ten hints and the last at 9,
        // start is 10 and wraps to 0. The loop reaches that last hint at the very end, so it is
        // repeated only if no other one fits.
        int start = m_HintIndex < 0 ? Rng.Shared.Int(0, Math.Max(hints.Count, 1)) : m_HintIndex + 1;
        for (int i = 0; i < hints.Count; i++)
        {
            int index = (start + i) % hints.Count;
            if (!IsForPlayer(hints[index]))
                continue;
            m_HintIndex = index;
            return hints[index].m_TextName;
        }

        return null;
    }

    /// <summary>
    /// Without a player no hint fits, so FindHint returns null and the hint stays hidden.
    /// </summary>
    private static bool IsForPlayer(LoadingHint hint) =>
        PlayerWallet.Get() is { } player && hint.IsFor(player.GetPlayerFaction(), player.GetPvPTier(), player.GetPlayerLevel());
}
