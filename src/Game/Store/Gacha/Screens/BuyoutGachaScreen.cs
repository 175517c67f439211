/*
 * Ties the control widget to the life of the page: opening fills it, the time-sliced update
 * rewrites its prices while the page is open, and closing hides its 3D room.
 * BuyoutGachaPresentation finds the page through GetIfOpen and closes it before the reveals start.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The page of the Lucky Locker.</summary>
public sealed class BuyoutGachaScreen : Screen, IArrangesHud
{
    [Authored] private BuyoutGachaControlWidget? m_ControlWidget;

    /// <summary>
    /// Asks whether the manager exists before getting it; a page that is loaded but not open also
    /// gives null.
    /// </summary>
    public static BuyoutGachaScreen? GetIfOpen() => ScreenManager.Exists()
        && ScreenManager.Get().GetScreen<BuyoutGachaScreen>(ScreenType.BuyoutGacha) is { } screen && screen.IsOpen() ? screen : null;

    public void Initialize()
    {
        if (m_ControlWidget == null)
            Log.Error("BuyoutGachaScreen::Initialize is failed.");
        else
            m_ControlWidget.Initialize();
    }

    public void OnClick_CloseButton()
    {
        Close();
        EventHubScreen.Show();
    }

    /// <summary>
    /// Refuses while a crate sequence is active.
    /// </summary>
    public override bool CanClose() => !CargoManager.IsCargoSequenceActive;

    public Surroundings Arrange(Surroundings below) => Surroundings.Page(ResourceCanvas.Layout.EventWithoutHardCurrency);

    protected override void OnOpen()
    {
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        Initialize();
    }

    /// <summary>The player may buy the missing Pennants while this page waits behind the store.</summary>
    protected override void TimeSlicedPostLoadUpdate()
    {
        if (IsOpen())
            m_ControlWidget?.RefreshPrices();
    }

    protected override void OnClose() => m_ControlWidget?.HideRoom();
}
