/*
 * Fills one reward row from a cargo ID, a currency, an item, a card or a store offer. The first
 * four go through Show, which finds the niche, icon and texts from the one argument that its
 * caller sets. A store offer has its own texts, so it skips Show and its niche. Both ways end in
 * Initialize, which writes the widgets and uses the reward's name as the tooltip title too.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One reward of a mail: icon, amount and name, with a tooltip.</summary>
public sealed class GenericRewardPanel : Behaviour
{
    private const string STORE_ITEM_CARGO = "Cargo_Generic";

    [Authored] public Text? Title { get; private set; }
    [Authored] public Text? Amount { get; private set; }
    [Authored] public Image? Icon { get; private set; }
    [Authored] public Niche? Niche { get; private set; }
    [Authored] public TooltipButton? TTButton { get; private set; }

    /// <summary>The texts must already be localized.</summary>
    public void Initialize(string name, long quantity, Sprite? icon, string tooltipTitle, string tooltipDescription)
    {
        LocUtil.AssignText(Title, name);
        LocUtil.AssignText(Amount, UI.Util.ResourceQuantity(quantity));
        Icon!.Sprite = icon;
        TTButton!.OverrideTitle(tooltipTitle);
        TTButton.OverrideDescription(tooltipDescription);
    }

    /// <summary>
    /// A pouch shows the amount that it contains; a cargo ID without pouch content counts as 1.
    /// </summary>
    public void InitializeAsCargo(string cargoID) => Show(CargoRanges.GetPouchContent(cargoID)?.Amount ?? 1, cargoID: cargoID);

    /// <param name="slot">A <see cref="FactionCurrency"/>.</param>
    /// <param name="quantity">The amount.</param>
    public void InitializeAsCurrency(int slot, long quantity) => Show(quantity, currency: Currencies.ConvertCurrency((FactionCurrency)slot));

    /// <summary>
    /// An amount of 0 or less is shown as 1, because a listed gift stands for at least one piece.
    /// </summary>
    public void InitializeAsItem(ItemData item, int quantity) => Show(Math.Max(1, quantity), itemID: item.GetID());

    public void InitializeAsCard(string cardName, int quantity) => Show(Math.Max(1, quantity), card: cardName);

    public void InitializeAsStoreItem(string storeID)
    {
        // The result is not checked: with no offer the row still appears, with the generic cargo
        // image.
        StoreDataDB.TryGet(storeID, out StoreData? offer);
        string name = LocUtil.Localize(offer?.m_TextName ?? "");
        Initialize(name, 1, SpriteLoader.GetCargoImageFromGrade(STORE_ITEM_CARGO), name, LocUtil.Localize(offer?.m_TextTooltip ?? ""));
    }

    private void Show(long quantity, string? cargoID = null, string? itemID = null, CurrencyType currency = CurrencyType.None, string? card = null)
    {
        // Only a card that CardDB knows gets its niche from its rarity. An unknown card name falls
        // through to the other overload, with no cargo, no item and CurrencyType.None.
        Niche!.Show(card != null && CardDB.GetCardDataByName(card) is { } squad
            ? Niche.KindOf(squad.m_Rarity)
            : Niche.KindOf(cargoID, itemID, currency));
        string name = LocUtil.Localize(UI.Util.GetTitleForReward(cargoID, itemID, currency, card));
        string description = LocUtil.Localize(UI.Util.GetDescriptionForReward(cargoID, itemID, currency, card));
        Initialize(name, quantity, UI.Util.GetIconForReward(cargoID, itemID, currency, card), name, description);
    }
}
