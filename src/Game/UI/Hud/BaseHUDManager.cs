using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows and hides the base's HUD, and requests the attack report on each return to the base and after raids.</summary>
public sealed partial class BaseHUDManager : LoadingClientBehaviour, IHUDManager
{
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
        if (building.GetUnit() is { } unit)
            NonCombatHud.ShowXP(building.GetData().m_PlayerXP, unit.Transform);

        // A new headquarters may add Intel to the counters. They can belong to the store, where a job is finished for Diamonds too.
        if (building.IsHQ() && ResourceCanvas.Get() is { } bars)
            bars.UseLayout(bars.CurrentLayout);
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
