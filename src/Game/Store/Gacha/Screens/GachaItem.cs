/*
 * Shows a prize through one of two layouts, m_Currency for currencies and m_Others for items,
 * cards and crates; a null prize or any other type hides both. Setup keeps the prize for OnClick,
 * which opens the unit page for a card and the tooltip for the rest.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The tile of one prize in the locker; a click explains it.</summary>
public sealed class GachaItem : Behaviour
{
    [Authored] private GachaItemContent m_Currency = null!, m_Others = null!;
    [Authored] private TooltipButton m_TTButton = null!;

    private BuyoutDropData? m_Data;

    public void Setup(BuyoutDropData? prize, int rolledCount)
    {
        m_Data = prize;
        m_Currency.Object.Active = prize?.ItemType == BuyoutItemType.Currency;
        m_Others.Object.Active = prize?.ItemType is BuyoutItemType.Item or BuyoutItemType.Card or BuyoutItemType.Cargo;
        if (prize == null)
            return;
        Object.Name = prize.ID;
        (m_Currency.Object.Active ? m_Currency : m_Others).Setup(prize, rolledCount);
        m_TTButton.OverrideTitle(prize.GetTitleText());
        m_TTButton.OverrideDescription(prize.GetDescriptionText());
    }

    public void OnClick(RectTransform tile)
    {
        // A card that CardDB doesn't know falls back to the tooltip, as does a tile without a
        // prize.
        if (m_Data?.ItemType != BuyoutItemType.Card || CardDB.GetCardDataByName(m_Data.ItemName) is not { } card)
        {
            m_TTButton.ClickTip(tile);
            return;
        }

        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        ScreenManager.Get().OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)?.Initialize(card);
    }
}
