/*
 * Chooses what fills the picture area of the pack popup: the plain image, a hero panel or a rarity
 * panel. Populate calls SetStoreItemTypeLayout with the hero and rarity it read from Contents; an
 * item type matches at most one panel, and that panel's TryShow method both fills it and reports
 * whether it could. A refusal leaves the plain image on show.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Promotions show their hero, or the cards of their rarity, in place of the pack's image.</summary>
public sealed partial class BundleInfoPopup
{
    [Authored] public SceneObject? HeroPromoParent { get; private set; }
    [Authored] public Image? HeroPromoImage { get; private set; }
    [Authored] public Text? HeroPromoName { get; private set; }
    [Authored] public Image? HeroPromoBackgroundRarity { get; private set; }
    [Authored] public Image? HeroPromoBgFX { get; private set; }

    [Authored] public SceneObject? RarityPromoParent { get; private set; }
    [Authored] public Image[] RarityPromoImages { get; private set; } = [];
    [Authored] public Text? RarityPromoText { get; private set; }
    [Authored] public Image? RarityPromoBackgroundRarity { get; private set; }
    [Authored] public Image? RarityPromoBgFX { get; private set; }

    private void SetStoreItemTypeLayout(StoreItemType type, SquadData? hero, RarityWithCount best)
    {
        // The && calls TryShowHero only for a hero promotion. Both flags are assigned on every
        // call, so a panel left from the previous offer is switched off.
        HeroPromoParent!.Active = type == StoreItemType.HeroPromoBundle && TryShowHero(hero);
        RarityPromoParent!.Active = type == StoreItemType.RarityPromoBundle && TryShowRarity(best);
        // Reads the two results above, so it must stay last.
        BundleImage!.Enabled = !HeroPromoParent.Active && !RarityPromoParent.Active;
    }

    private bool TryShowHero(SquadData? hero)
    {
        if (hero == null)
        {
            Log.Warning("[BundleInfoPopup] SetStoreItemTypeLayout - Trying to set up a hero promo with no hero!");
            return false;
        }

        HeroPromoImage!.Sprite = BraskABM.Instance.LoadAsset<Sprite>(SpriteLoader.STILL_LIFES, $"Bundle_{hero.m_Name}{SpriteLoader.TALL_CLOSE_UP}");
        // The parent is switched on only after this method has returned true, so the search must
        // include inactive objects.
        HeroPromoParent!.GetBelow<Niche>(inactive: true)!.Show(Niche.KindOf(hero.m_Rarity));
        LocUtil.AssignText(HeroPromoName, hero.GetTextName());
        HeroPromoBackgroundRarity!.Color = HeroPromoBgFX!.Color = UI.Util.GetRarityColor(hero.m_Rarity);
        return true;
    }

    private bool TryShowRarity(RarityWithCount best)
    {
        if (best.Count < 1)
        {
            Log.Warning($"[BundleInfoPopup] SetStoreItemTypeLayout - Trying to set up a Rarity Promo but the count for rarity {best.Rarity} is {best.Count}");
            return false;
        }

        PlayerWallet wallet = PlayerWallet.Get()!;
        List<SoldierData> soldiers = DBManager.Tables.GetAvailableSoldierDataByRarity(best.Rarity, wallet.GetPlayerFaction(), wallet.GetPvPTier());
        // Soldiers fill the images in order and spare images are hidden: with five images and
        // three soldiers, indexes 3 and 4 go dark. Soldiers beyond the last image are not shown.
        foreach ((int index, Image image) in RarityPromoImages.Index())
        {
            image.Object.Active = index < soldiers.Count;
            if (image.Object.Active)
                image.Sprite = SpriteLoader.GetImage(soldiers[index].m_CoreID);
        }

        LocUtil.AssignText(RarityPromoText, LocUtil.LocalizeUpper("Text_STORE_RarityBundleDropText", best.Count, LocUtil.LocalizeEnumUpper(best.Rarity)));
        RarityPromoBackgroundRarity!.Color = RarityPromoBgFX!.Color = UI.Util.GetRarityColor(best.Rarity);
        return true;
    }
}
