/*
 * Draws the inside of a prize tile. Setup writes stock and amount, then chooses between two
 * pictures: a known card goes into the m_Card frame, anything else, and always the final prize,
 * into m_Image. Niche and background belong to the second kind, but the final prize does without
 * them and without a stock count.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The image, amount and remaining stock of a prize; dark once it is sold out.</summary>
public sealed class GachaItemContent : Behaviour
{
    private static readonly Color s_DarkGray = new(.3f, .3f, .3f, 1);

    [Authored] private Text m_LeftCount = null!, m_Amount = null!;
    [Authored] private Image m_Image = null!, m_Background = null!;
    [Authored] private Niche m_Niche = null!;

    /// <summary>Frames the portrait of a card, which is cut off at its edges.</summary>
    [Authored] private RewardFace m_Card = null!;

    public static Sprite? GetSprite(BuyoutDropData prize) => prize.ItemType switch
    {
        BuyoutItemType.Currency => UI.Util.GetIconForReward(null, null, prize.CurrencyType, null),
        BuyoutItemType.Item => UI.Util.GetIconForReward(null, prize.ItemName, CurrencyType.None, null),
        BuyoutItemType.Card => SpriteLoader.GetImage(NameId.Of(prize.ItemName)),
        BuyoutItemType.Cargo => SpriteLoader.GetCargoImageFromGrade(prize.ItemName),
        _ => null,
    };

    /// <summary>Tiles are made anew for each redraw, so their colours need no restoring.</summary>
    public void Setup(BuyoutDropData prize, int rolledCount)
    {
        // With a stock of 5 and 2 drawn, 3 are left.
        LocUtil.AssignText(m_LeftCount, LocUtil.Localize("Text_Buyout_Left", prize.Stock - rolledCount));
        LocUtil.AssignText(m_Amount, LocUtil.Localize("Text_Buyout_Amount", Core.Util.FormatNumber(prize.ItemQuantityMin)));
        m_Amount.Object.Active = prize.ItemQuantityMin > 1;
        // Set even when m_Image is about to be hidden, because the card frame takes its sprite
        // from here.
        m_Image.Sprite = GetSprite(prize);
        bool isFinal = prize.RollType == BuyoutRollType.BuyoutFinalItem;
        SquadData? card = isFinal || prize.ItemType != BuyoutItemType.Card ? null : CardDB.GetCardDataByName(prize.ItemName);
        m_Card.Object.Active = card != null;
        m_Image.Object.Active = card == null;
        if (card != null)
            m_Card.Show(m_Image.Sprite, card);
        m_LeftCount.Object.Active = !isFinal;
        m_Niche.Object.Active = m_Background.Enabled = !isFinal && card == null;
        // The last case covers items and cards; a name that ItemDB doesn't know gets the niche for
        // tools.
        m_Niche.Show(prize.ItemType switch
        {
            BuyoutItemType.Currency => Niche.KindOf(prize.CurrencyType),
            BuyoutItemType.Cargo => Goods.Crates,
            _ => ItemDB.TryGet(prize.ItemName, out ItemData? item) ? Niche.KindOf(item) : Goods.Tools,
        });
        // Both pictures are tinted, so it doesn't matter which one is shown; 5 drawn of 5 is
        // already sold out.
        if (rolledCount >= prize.Stock)
            m_LeftCount.Color = m_Amount.Color = m_Image.Color = m_Card.Portrait!.Color = s_DarkGray;
    }
}
