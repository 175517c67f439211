/*
 * Fills the image, texts and rows that describe what a crate can hold at a given tier. Show is the
 * way in: it writes the head of the view, then has InitContents fill the card rarities and
 * ShowDiamonds and ShowLoot their own rows, and ends with the items. The crate computes each range
 * for the player's faction and the tier passed in. The diamond, loot and item rows are hidden when
 * the lower bound of what they show is zero.
 */
namespace Ironvale.Game;

/// <summary>Describes a closed crate and what it can hold; shared by the crate popups and the crate tooltip.</summary>
public sealed class CargoContentsView : Behaviour
{
    /// <summary>
    /// Scratch storage: InitContents hands it to the crate to be filled and reads it straight
    /// afterwards, so no other method may rely on its contents.
    /// </summary>
    private readonly Dictionary<Rarity, MinMax> m_RarityMinMax = [];

    [Authored] public Image? CrateImage { get; private set; }
    [Authored] public Text? NameText { get; private set; }

    /// <summary>Optional, like the description.</summary>
    [Authored] public Text? TierText { get; private set; }
    [Authored] public Text? DescriptionText { get; private set; }
    [Authored] public Text? CreditsText { get; private set; }
    [Authored] public Text? CardsText { get; private set; }

    /// <summary>Optional; its row is hidden for crates without any.</summary>
    [Authored] public Text? DiamondsText { get; private set; }

    /// <summary>The line of Oil and Metal; hidden for crates without any. Optional.</summary>
    [Authored] public SceneObject? Loot { get; private set; }
    [Authored] public Text? OilText { get; private set; }
    [Authored] public Text? MetalText { get; private set; }

    /// <summary>The number of items; hidden for crates without any. Optional.</summary>
    [Authored] public BundleContentItem? Items { get; private set; }

    /// <summary>One for each guaranteed rarity that is shown.</summary>
    [Authored] public MinimumContentsField[] MinimumFields { get; private set; } = [];

    /// <summary>The lowest rarity that is worth a line.</summary>
    [Authored] public Rarity LeastRarity { get; private set; } = Rarity.Common;

    /// <summary>
    /// Looked up on each use and not cached, so the ranges follow the player's present faction; the
    /// wallet must exist before Show is called.
    /// </summary>
    private static Faction Faction => PlayerWallet.Get()!.GetPlayerFaction();

    /// <summary>
    /// The caller chooses the tier, because it differs by use: a crate in the store is shown for
    /// the player's current PvP tier, an owned one for the tier it carries.
    /// </summary>
    public void Show(CargoShipmentContents cargo, int tier)
    {
        CrateImage!.Sprite = SpriteLoader.GetCargoImageFromGrade(cargo.m_CoreID);
        LocUtil.LocalizeAndAssignText(NameText, cargo.Title);
        if (DescriptionText != null)
            LocUtil.LocalizeAndAssignText(DescriptionText, cargo.Description);
        if (TierText != null)
            LocUtil.AssignText(TierText, $"{LocUtil.Localize("Text_CARGO_PvPTierLabel")} {tier}");
        LocUtil.AssignText(CreditsText, cargo.CalculateCurrencyMinMax(CurrencyType.Unit, Faction, tier).ToString());
        LocUtil.AssignText(CardsText, cargo.CalculateCardMinMax(Faction, tier).ToString());
        InitContents(cargo, tier);
        ShowDiamonds(cargo.CalculateCurrencyMinMax(CurrencyType.HardCurrency, Faction, tier));
        ShowLoot(cargo.CalculateCurrencyMinMax(CurrencyType.Oil, Faction, tier), cargo.CalculateCurrencyMinMax(CurrencyType.Metal, Faction, tier));
        // A view without an item row leaves here, so a step that all views need must go above this
        // line.
        if (Items == null)
            return;
        MinMax items = cargo.CalculateItemMinMax(Faction, tier);
        Items.Object.Active = items.Min > 0;
        Items.Icon!.Sprite = SpriteLoader.GetRandomItemRaritySprite(Rarity.NumTypes);
        Items.PopulateItem(items);
    }

    private void ShowDiamonds(MinMax diamonds)
    {
        if (DiamondsText == null)
            return;
        // The whole row is the text's parent, so the text must sit directly under the object that
        // vanishes with it. A range of 0 to 5 hides the row, 1 to 5 shows it.
        DiamondsText.Transform.Parent!.Object.Active = diamonds.Min > 0;
        LocUtil.AssignText(DiamondsText, diamonds.ToString());
    }

    private void ShowLoot(MinMax oil, MinMax metal)
    {
        // Both resources share one line, so one lower bound above zero is enough: 0 Oil and 20
        // Metal show it, 0 and 0 hide it.
        Loot?.Active = oil.Min + metal.Min > 0;
        LocUtil.AssignText(OilText, oil.ToString());
        LocUtil.AssignText(MetalText, metal.ToString());
    }

    private void InitContents(CargoShipmentContents cargo, int tier)
    {
        // The pairing below may reach fewer fields than there are, and those left over must not
        // keep showing a rarity of the previous crate.
        foreach (MinimumContentsField field in MinimumFields)
            field.Object.Active = false;
        cargo.CalculateCardRaritiesMinMax(m_RarityMinMax, MinimumFields.Length, Faction, tier);
        // Zip stops at the shorter side, so surplus fields stay hidden and surplus rarities are
        // dropped, the lowest first. With Common, Rare and Epic in the dictionary, Rare as
        // LeastRarity and three fields, the first gets Epic, the second Rare and the third
        // nothing.
        foreach ((MinimumContentsField field, Rarity rarity) in MinimumFields.Zip(m_RarityMinMax.Keys.Where(rarity => rarity >= LeastRarity).OrderDescending()))
            field.Initialize(rarity, m_RarityMinMax[rarity]);
    }
}
