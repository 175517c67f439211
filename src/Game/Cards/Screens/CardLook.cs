using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The details that all card panels draw the same way.</summary>
public static class CardLook
{
    /// <summary>The plate's colour distinguishes action points from charges; it does not depend on the card's rarity.</summary>
    public static Sprite? GetCostPlate(bool isSpell) => isSpell ? SpriteLoader.GetChargesPanel(Rarity.Common) : SpriteLoader.GetAPPanel(Rarity.Rare);

    /// <summary>The level as the panels of a single card write it: two digits, as on a number plate.</summary>
    public static string WriteLevel(int level) => level.ToString("D2", CultureInfo.InvariantCulture);

    /// <summary>Hides the badge at rank 0.</summary>
    public static void ShowRank(Image? badge, int rank)
    {
        badge?.Object.Active = rank > RankupData.NO_RANK;
        if (rank > RankupData.NO_RANK)
            badge?.Sprite = SpriteLoader.GetRankupImage(rank);
    }

    /// <summary>Greys out an injured unit or a spell that lacks charges.</summary>
    public static void ShowNeed(bool isInNeed, bool isSpell, Image portrait, Image? plate, Text? cost)
    {
        Color tint = Prices.GetColor(isSpell ? BraskColorManager.BraskColors.RechargeGreen : BraskColorManager.BraskColors.ResupplyRed, Color.White);
        UI.Util.SetGreyscale(portrait, isInNeed, tint);
        if (plate != null)
            UI.Util.SetGreyscale(plate, isInNeed, tint);
        if (cost != null)
            UI.Util.SetGreyscale(cost, isInNeed && !isSpell, tint);
    }

    /// <summary>The banner of a card that no crate holds.</summary>
    public static string GetLimitedText(bool isOnOffer) =>
        LocUtil.Localize(isOnOffer ? "Text_Banner_GachaLimitedActive" : "Text_Banner_GachaLimitedInactive");
}
