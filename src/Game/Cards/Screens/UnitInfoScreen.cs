using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A popup that shows one card, owned or not.</summary>
public sealed class UnitInfoScreen : Screen
{
    private (ScreenDepth Depth, ResourceCanvas.Layout Layout)? m_BarsBefore;

    [Authored] public UnitInfoPanel? Panel { get; private set; }

    public void Initialize(IRosterItem card)
    {
        ArrangeBars();
        Panel!.Initialize(card, displayProfile: true);
    }

    public void Initialize(CardData cardData)
    {
        ArrangeBars();
        Panel!.Initialize(cardData);
    }

    protected override void OnOpen()
    {
        ArrangeBars();
        ResourceCanvas.Get()?.SetDepth(ScreenDepth.Top);
    }

    protected override void OnClose()
    {
        if (ResourceCanvas.Get() is { } bars && m_BarsBefore is { } before)
        {
            bars.SetDepth(before.Depth);
            bars.UndoTheTimeWarp();
            // The battle result arranges the bars without a layout.
            if (!Modes.InBattleOrReplay)
                bars.UseLayout(before.Layout);
        }

        m_BarsBefore = null;
        Panel!.NullifyRosterItem();
        UI.BattleRewards.GetIfOpen()?.UpdateSupplyButtonStates();
    }

    /// <summary>A newly instantiated screen is initialized before it opens, so either may come first.</summary>
    private void ArrangeBars()
    {
        if (m_BarsBefore != null || ResourceCanvas.Get() is not { } bars)
            return;
        m_BarsBefore = (bars.Depth, bars.CurrentLayout);
        if (!ScreenManager.Get().IsScreenOpen(ScreenType.BuyoutGacha))
            bars.UseLayout(ResourceCanvas.Layout.Unit);
    }
}
