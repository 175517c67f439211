/*
 * Fills one slot of an offer's content list with an icon, a name and an amount, and picks the
 * matching tooltip. The Populate methods look up the sprite and the localized name and pass them
 * to the private Show, which leaves the kind, icon and text to the base class and adds the amount.
 * The kind stored there later decides which tooltip opens, and which remembered card or rarity it
 * reads.
 */
namespace Ironvale.Game;

/// <summary>One thing that an offer contains, with its amount or the range of its amount.</summary>
public sealed class BundleContentItem : ContentsItem
{
    private SquadData? m_SpecificCardData;
    /// <summary>
    /// Read for the two random rarity kinds, whose Populate methods set it. A slot reused for
    /// another kind keeps the old value, which is then not consulted.
    /// </summary>
    private Rarity m_RandomRarity = Rarity.NumTypes;

    [Authored] public Text? Count { get; private set; }

    /// <summary>
    /// For a fixed amount, where the base class derives the icon from the kind; the other Populate
    /// methods take a range.
    /// </summary>
    public void Populate(BundleContents type, StoreData? storeData, string text, int count)
    {
        Populate(type, storeData, text);
        ShowCount(UI.Util.ResourceQuantity(count));
    }

    public void PopulateFromCargo(string grade, MinMax range, StoreData storeData)
    {
        // The cargo tooltip finds its contents by this grade, so it has to match the icon and
        // title shown.
        CargoID = grade;
        Show(BundleContents.Crate, storeData, SpriteLoader.GetCargoImageFromGrade(grade), LocUtil.Localize(UI.Util.GetTitleForCargo(grade)), range);
    }

    public void PopulateSpecificHero(string cardKey, MinMax range, StoreData storeData)
    {
        // The key must exist in CardDB, because the card is used straight away. BundleContentList
        // checks this before it takes a slot.
        SquadData card = m_SpecificCardData = CardDB.GetCardDataByName(cardKey)!;
        Show(BundleContents.SpecificCard, storeData, SpriteLoader.GetImage(card.m_CoreID), card.GetTextName(), range);
    }

    public void PopulateRarityCard(Rarity rarity, MinMax range, StoreData storeData)
    {
        m_RandomRarity = rarity;
        Show(BundleContents.RandomRarityCard, storeData, SpriteLoader.GetRandomHeroRaritySprite(rarity), LocUtil.Localize($"Text_CardRarity_{rarity}"), range);
    }

    public void PopulateRarityItem(Rarity rarity, MinMax range, StoreData storeData)
    {
        m_RandomRarity = rarity;
        Show(BundleContents.RandomRarityItem, storeData, SpriteLoader.GetRandomItemRaritySprite(rarity), LocUtil.Localize($"Text_ItemRarity_{rarity}"), range);
    }

    public void PopulateItemID(string itemID, MinMax range, StoreData storeData)
    {
        ItemData item = ItemDB.Get(itemID)!;
        Show(BundleContents.Items, storeData, SpriteLoader.GetNamedImage(item.GetImageKey()), item.GetLocalTextName(), range);
    }

    /// <summary>Keeps the icon and the text.</summary>
    public void PopulateItem(MinMax range) => Show(BundleContents.Items, null, null, null, range);

    /// <summary>The total number of cards or items, whatever their rarities turn out to be.</summary>
    public void PopulateTotal(BundleContents type, MinMax range, StoreData storeData) =>
        Show(type, storeData, type == BundleContents.Cards ? Sprites.Find("Icon_Units") : SpriteLoader.GetRandomItemRaritySprite(Rarity.NumTypes),
            LocUtil.LocalizeEnum(type), range);

    public override void OnTooltipButtonClicked(RectTransform button)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        switch (ContentType)
        {
            case BundleContents.RandomRarityItem:
                ShowTooltip(button, LocUtil.Localize($"Text_ItemRarity_{m_RandomRarity}"), LocUtil.Localize($"Text_ItemRarity_{m_RandomRarity}_Desc"));
                break;
            case BundleContents.RandomRarityCard:
                ShowTooltip(button, LocUtil.Localize($"Text_CardRarity_{m_RandomRarity}"), LocUtil.LocalizeEnumDescription(m_RandomRarity));
                break;
            case BundleContents.SpecificCard:
                ShowTooltip(button, m_SpecificCardData!.GetTextName(), m_SpecificCardData!.GetTextDescription());
                break;
            default:
                // Crates, currencies and the general kinds need nothing remembered here, so the
                // base class explains them.
                base.OnTooltipButtonClicked(button);
                break;
        }
    }

    private void Show(BundleContents type, StoreData? storeData, Sprite? icon, string? text, MinMax range)
    {
        Show(type, storeData, icon, text);
        ShowCount(range.ToString());
    }

    private void ShowCount(string count)
    {
        // A layout without an amount label still shows the icon and the name.
        if (Count != null)
            LocUtil.AssignText(Count, count);
    }
}
