/*
 * Plays rewarded films through the ads menu and checks what they pay, how many are left for the
 * day, and that an interrupted load doesn't block later ones. Both tests rely on StartFilm, which
 * waits for a loaded film, starts it and hands it over.
 */
using Ironvale.Game.UI;

namespace Ironvale.Tests;

public sealed class AdTests : WholeGameTest
{
    private static long Credits => CurrencyManager.Instance.GetAmountOf(CurrencyType.Unit);

    [Fact]
    public void Three_films_a_day_are_paid_and_leaving_early_pays_nothing()
    {
        EnterBase();
        long before = Credits;
        AdsMenu menu = ScreenManager.Get().OpenScreen<AdsMenu>(ScreenType.AdsMenu)!;

        // Must cost no view and pay nothing: the loop below still expects three views and counts
        // its pay from the old balance.
        StartFilm(menu).Close();
        for (int view = 0; view < 3; view++)
        {
            Assert.Equal(3 - view, AdUnitManager.Instance!.GetRemainingWatchCount(AdRerollMenu.MainMenuAdID));
            AdFilm film = StartFilm(menu);
            RunUntil(() => !film.Exists() && !AdManager.Instance!.AdRunning, 15);
            // Each film pays 50, so the balance is 50, 100 and then 150 above the start.
            RunUntil(() => Credits == before + 50 * (view + 1));
        }

        // The server keeps the limit too.
        AdUnitManager.Instance!.CollectRewards(AdRerollMenu.MainMenuAdID);
        WaitForServer();
        Assert.Equal(before + 150, Credits);
        Assert.Equal(0, AdUnitManager.Instance.GetRemainingWatchCount(AdRerollMenu.MainMenuAdID));

        // Two halves make up one full day, after which the count is back at three.
        PassOnline(TimeSpan.FromHours(12));
        PassOnline(TimeSpan.FromHours(12));
        Assert.Equal(3, AdUnitManager.Instance.GetRemainingWatchCount(AdRerollMenu.MainMenuAdID));
    }

    [Fact]
    public void A_film_that_had_not_loaded_when_the_player_left_can_be_watched_later()
    {
        using var line = new LossyLine(Server.Address) { Trouble = ("/AndroidABM/ads", Mishap.CutShort) };
        RestartGame(line.Address);
        EnterBase();
        ScreenManager.Get().OpenScreen<AdsMenu>(ScreenType.AdsMenu)!.ButtonWatch();
        RunUntil(static () => AdManager.Instance!.AdRunning);
        GameFlowManager.SetGameMode(GameMode.Base);
        RunUntil(static () => GameFlowManager.IsChangingModes());
        // Repaired while the mode is still changing, so the next mode can load the film.
        line.Trouble = default;
        RunUntil(static () => !GameFlowManager.IsChangingModes());

        StartFilm(ScreenManager.Get().OpenScreen<AdsMenu>(ScreenType.AdsMenu)!);
    }

    /// <summary>
    /// Presses the button twice on purpose; Assert.Single fails if the second press starts another
    /// film. Waiting until no film is left keeps an earlier one from being counted.
    /// </summary>
    private AdFilm StartFilm(AdsMenu menu)
    {
        RunUntil(static () => AdManager.Instance!.HasRewardedVideoLoaded && World.All<AdFilm>().Count == 0, 15);
        menu.ButtonWatch();
        menu.ButtonWatch();
        RunUntil(static () => World.All<AdFilm>().Count > 0);
        return Assert.Single(World.All<AdFilm>());
    }
}
