using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows and hides the base's HUD, and requests the attack report on each return to the base and after raids.</summary>
public sealed partial class BaseHUDManager : LoadingClientBehaviour, IHUDManager
{
    /// <summary>Seconds from the end of construction until the XP flies; it would cover what is new.</summary>
    private const float XP_DELAY = 1.35f;

    private static BaseHUDManager? s_Singleton;

    static BaseHUDManager() => Host.OnReset(static () => s_Singleton = null);

    public static BaseHUDManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public void ShowHUD()
    {
        ScreenManager.Get().OpenScreen<ResourceCanvas>(ScreenType.ResourceBars)?.SetupResourceBar();
        NonCombatHud.Get()?.ShowHUD();
    }

    public void HideMost()
    {
        Log.Info("[BaseHUDManager] Hiding most UI");
        NonCombatHud.Get()?.HideAll();
    }

    public void HideAll()
    {
        Log.Info("[BaseHUDManager] Hiding all UI");
        ScreenManager.Get().CloseScreen(ScreenType.ResourceBars);
        NonCombatHud.Get()?.HideAll();
    }

    /// <summary>Flies the XP of a finished building to the player's level bar.</summary>
    public void CelebrateBuilding(PlayerBuilding building)
    {
        Run(ShowXP(building, building.GetData().m_PlayerXP));

        // A new headquarters may add Intel to the counters. They can belong to the store, where a job is finished for Diamonds too.
        if (building.IsHQ() && ResourceCanvas.Get() is { } bars)
            bars.UseLayout(bars.CurrentLayout);
    }

    private static IEnumerator ShowXP(PlayerBuilding building, int gain)
    {
        yield return Wait.Seconds(XP_DELAY);
        if (building.GetUnit() is { } unit)
            NonCombatHud.ShowXP(gain, unit.Transform);
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        PubNubManager.Instance.RegisterHandler(RAIDS_OVER_TYPE, OnRaidsOver);
    }

    protected override void PostLoadStart()
    {
        ResourceCanvas.Get()?.SetupResourceBar();
        RequestAttacks();
    }

    protected override void WhenDestroyed()
    {
        m_Report?.Settle();
        if (s_Singleton == this)
            s_Singleton = null;
    }
}
