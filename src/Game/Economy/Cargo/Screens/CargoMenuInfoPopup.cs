using Ironvale.Game.UI;
using static Ironvale.Game.LootCargo;

namespace Ironvale.Game;

/// <summary>Describes one of the player's crates, and starts its timer or opens it at once.</summary>
public sealed class CargoMenuInfoPopup : Screen
{
    private LootCargo? m_LootCrate;

    [Authored] public CargoContentsView? Contents { get; private set; }
    [Authored] public SceneObject? UnlockButton { get; private set; }
    [Authored] public SceneObject? UnlockNowButton { get; private set; }
    [Authored] public Text? PriceText { get; private set; }
    [Authored] public SceneObject? TimerPanel { get; private set; }
    [Authored] public Text? TimerText { get; private set; }

    /// <summary>Explains why the timer can't be started.</summary>
    [Authored] public SceneObject? BusyNote { get; private set; }

    private static bool IsAnyCrateUnlocking => PlayerWallet.Get()!.AreAnyCratesUnlocking();

    public void Populate(LootCargo crate)
    {
        if (crate.GetData() is not { } cargo)
        {
            Log.Error("CargoMenuInfoPopup.Populate() There is no cargo " + crate.GetID());
            Close();
            return;
        }

        // The server rolls a crate for the tier it was won in, not for the player's current one.
        m_LootCrate = crate;
        Contents!.Show(cargo, crate.GetTier());
        SetProgressBar();
    }

    public void SetProgressBar()
    {
        CargoState state = m_LootCrate!.GetState();
        bool isClosed = state == CargoState.Closed;
        BusyNote!.Active = isClosed && IsAnyCrateUnlocking;
        UnlockButton!.Active = isClosed && !IsAnyCrateUnlocking;
        UnlockNowButton!.Active = BusyNote.Active || state == CargoState.Unlocking;
        TimerPanel!.Active = state is CargoState.Unlocking or CargoState.Ready;
        LocUtil.AssignText(TimerText, UI.Util.SecondsToString(m_LootCrate.GetTimeRemaining()));
        Prices.WriteOnButton(PriceText, m_LootCrate.GetImmediateUnlockCost());
    }

    /// <summary>The timer starts when the response arrives.</summary>
    public void OnUnlock()
    {
        if (IsAnyCrateUnlocking || m_LootCrate?.GetState() != CargoState.Closed)
            return;
        ServerInterface.CargoStartUnlock(m_LootCrate);

        // Whoever has found out needs no lesson.
        PlayerWallet.Get()!.AddTutorialKey((int)TutorialKey.TipStartCrate);
        Close();
    }

    public void OnUnlockNow()
    {
        if (m_LootCrate?.GetState() is not { } previousState || !m_LootCrate.ImmediateUnlock())
            return;
        ScreenManager.Get().CloseScreen(ScreenType.CargoMenu);
        OnCargoOpen(previousState);
    }

    public void OnCargoOpen(CargoState previousState)
    {
        if (m_LootCrate?.GetState() != CargoState.Ready)
            return;
        m_LootCrate.OpenFinal(previousState);
        Close();
    }

    protected override void PostLoadUpdate()
    {
        if (m_LootCrate == null || !IsOpen())
            return;

        // A crate that is ready opens from the page behind.
        if (m_LootCrate.GetState() == CargoState.Ready)
            Close();
        else
            SetProgressBar();
    }
}
