/*
 * Sets up the language, tracking, support and the confirmation screen, then leads on to the
 * Bootstrap scene. The language is settled before the coroutine prepares the loading screen. A
 * valid saved choice wins over the device's locale, which FindLanguage maps to a supported code,
 * with English as the last resort.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Chooses the language and creates what error handling depends on.</summary>
public sealed class GameStartManager : Behaviour
{
    private const float SIGN_IN_WAIT = 3;

    /// <summary>
    /// Maps locales, or their leading parts, to the codes that LocUtil receives. Bare "zh" counts
    /// as Traditional Chinese, so Simplified needs a script or region that says so.
    /// </summary>
    private static readonly Dictionary<string, string> s_Languages = new()
    {
        ["zh"] = "zh-TW",
        ["zh-tw"] = "zh-TW",
        ["zh-hk"] = "zh-TW",
        ["zh-hant"] = "zh-TW",
        ["zh-cn"] = "zh-CN",
        ["zh-sg"] = "zh-CN",
        ["zh-hans"] = "zh-CN",
        ["en"] = "en",
        ["fr"] = "fr",
        ["de"] = "de",
        ["ja"] = "ja",
        ["ko"] = "ko",
        ["es"] = "es-US",
    };

    [Authored]
    public Template? ConfirmationScreen { get; private set; }

    /// <summary>Uses the player's choice, or else the device's language.</summary>
    public static void InitializeLanuages()
    {
        // New texts go in before any language is checked or set. Without the asset, the existing
        // sources stay in use.
        if (Resources.Load<RawAsset>(LocUtil.ASSET_NAME) is { } texts)
            LocUtil.UpdateSources(new LanguageSource(texts.Bytes));
        string? chosen = PlayerPreferences.GetLanguage();
        Log.Info($"[GameStartManager] language from PlayerPreferences is {chosen}");
        if (LocUtil.IsLanguage(chosen))
        {
            LocUtil.SetLanguage(chosen!);
            return;
        }

        Log.Info($"[GameStartManager] system language: {App.Locale}");
        if (FindLanguage(App.Locale) is not { } code)
        {
            Log.Info("[GameStartManager] language not found, using english as fallback");
            code = "en";
        }

        Log.Info($"[GameStartManager] setting {code}");
        LocUtil.SetLanguage(code);
    }

    /// <summary>Looks up the whole locale first, since Chinese differs by script and region, then leaves out its parts from the end.</summary>
    /// <returns>Null if the game is not available in that language.</returns>
    internal static string? FindLanguage(string locale)
    {
        // "zh-hans-my" isn't listed, so it becomes "zh-hans" and gives "zh-CN". "pt-br" becomes
        // "pt" and then, with no hyphen left, the empty string, which ends the loop with null.
        for (; locale.Length > 0; locale = locale[..Math.Max(locale.LastIndexOf('-'), 0)])
        {
            if (s_Languages.TryGetValue(locale, out string? code))
                return code;
        }

        return null;
    }

    protected override void WhenStarted()
    {
        AdjustManager.Instance.Setup();
        Object.KeepAcrossScenes();
        InitializeLanuages();
        AdjustManager.Instance.TrackGameStart();
        SupportDeskManager.Instance?.Initialize();
        App.StorePage = SettingsData.Instance!.Services.StorePage;
        // The copy is created now and closed at once, so it exists for later use without being
        // seen.
        World.Copy(ConfirmationScreen!).Get<UI.ConfirmationScreen>()!.Close(instant: true);
        Run(LoadSignIn());
    }

    private static IEnumerator LoadSignIn()
    {
        // Created before the preparation but awaited after it, so the next scene loads only when
        // both are done.
        Wait signIn = Wait.RealSeconds(SIGN_IN_WAIT);
        Graphics.IsStill = false;
        yield return Wait.FrameEnd;
        Graphics.IsStill = true;
        LoadingScreen.Prepare();
        yield return null;
        UI.Skin.Send();
        yield return signIn;
        Scenes.Load("Bootstrap");
    }
}
