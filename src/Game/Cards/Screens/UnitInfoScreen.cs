using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A popup that shows one card, owned or not.</summary>
public sealed class UnitInfoScreen : Screen, IArrangesHud
{
    [Authored] public UnitInfoPanel? Panel { get; private set; }

    public void Initialize(IRosterItem card) => Panel!.Initialize(card, displayProfile: true);

    public void Initialize(CardData cardData) => Panel!.Initialize(cardData);

    /// <summary>The Locker shows cards that are still to be won, and keeps the price of a draw in view.</summary>
    public Surroundings Arrange(Surroundings below) => below with
    {
        Depth = ScreenDepth.Top,
        Bars = ScreenManager.Get().IsScreenOpen(ScreenType.BuyoutGacha) ? below.Bars : ResourceCanvas.Layout.Unit,
    };

    protected override void OnClose()
    {
        Panel!.NullifyRosterItem();
        UI.BattleRewards.GetIfOpen()?.UpdateSupplyButtonStates();
    }
}
