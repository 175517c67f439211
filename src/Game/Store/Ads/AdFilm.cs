using System.Collections;

namespace Ironvale.Game;

/// <summary>The short film that stands in for a rewarded video. It covers everything else and counts down to its end.</summary>
public sealed class AdFilm : Behaviour
{
    private const float DURATION = 10;

    [Authored] private Text m_Countdown = null!;
    [Authored] private Image m_Ring = null!;
    [Authored] private Text m_Caption = null!;

    /// <summary>Each is shown for an equal share of the film.</summary>
    [Authored, TextKey] private string[] m_Captions = [];

    private float m_Timer;

    /// <param name="ended">Receives false if the film was closed early or its scene was unloaded.</param>
    public static IEnumerator Play(Action<bool> ended)
    {
        BundleAssetHandle<Template>? handle = BraskABM.Instance.LoadAssetAsyncFromCatalog<Template>(nameof(AdFilm));
        // A mode change drops the load.
        yield return LongWait.For(() => handle?.IsDone() != false || Modes.IsChanging, static () => nameof(AdFilm));
        AdFilm? film = handle?.GetAsset() is { } template ? World.Copy(template).Get<AdFilm>() : null;
        yield return Wait.Until(() => !film.Exists());
        handle?.Unload();
        ended(film?.m_Timer >= DURATION);
    }

    public void Close() => World.Destroy(Object);

    protected override void WhenEnabled() => Refresh();

    protected override void EachFrame()
    {
        m_Timer += Time.Step;
        if (m_Timer < DURATION)
            Refresh();
        else
            Close();
    }

    private void Refresh()
    {
        m_Ring.Amount = 1 - m_Timer / DURATION;
        m_Countdown.Value = $"{MathF.Ceiling(DURATION - m_Timer)}";
        m_Caption.Value = LocUtil.Localize(m_Captions[(int)(m_Timer / DURATION * m_Captions.Length)]);
    }
}
