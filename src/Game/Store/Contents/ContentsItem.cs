/*
 * Shows a kind of content and explains it when its button is clicked. Populate derives the icon
 * from the kind, through the currency table or the offer's cargo, and Show stores the kind and the
 * offer. A click goes through ButtonTooltip to OnTooltipButtonClicked, which chooses the tooltip
 * from the stored kind; subclasses override it for kinds that need more data and fall back to this
 * one.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One thing that an offer contains, as an icon and a name with a tooltip.</summary>
public class ContentsItem : Behaviour
{
    /// <summary>
    /// Has to stay one to one: the reverse table below is built from it, and two kinds sharing a
    /// currency would make ToDictionary throw.
    /// </summary>
    private static readonly Dictionary<BundleContents, CurrencyType> s_BundleContentConversions = new()
    {
        [BundleContents.Gems] = CurrencyType.HardCurrency,
        [BundleContents.Intel] = CurrencyType.Gold,
        [BundleContents.Oil] = CurrencyType.Oil,
        [BundleContents.Metal] = CurrencyType.Metal,
        [BundleContents.Credits] = CurrencyType.Unit,
        [BundleContents.PersistentEventCurrency] = CurrencyType.PersistentEventCurrency,
        [BundleContents.EventCurrency01] = CurrencyType.EventCurrency01,
        [BundleContents.EventCurrency02] = CurrencyType.EventCurrency02,
        [BundleContents.EventCurrency03] = CurrencyType.EventCurrency03,
        [BundleContents.EventCurrency04] = CurrencyType.EventCurrency04,
        [BundleContents.EventCurrency05] = CurrencyType.EventCurrency05,
    };

    /// <summary>
    /// Static initializers run in textual order, so this must stay below the table that it reads.
    /// </summary>
    private static readonly Dictionary<CurrencyType, BundleContents> s_CurrencyConversions =
        s_BundleContentConversions.ToDictionary(static pair => pair.Value, static pair => pair.Key);

    [Authored] public Image? Icon { get; private set; }
    [Authored] public Text? Text { get; private set; }

    /// <summary>
    /// Last stands for an item not yet filled; it has no currency and no tooltip.
    /// </summary>
    public BundleContents ContentType { get; private set; } = BundleContents.Last;

    public CurrencyType CurrencyType => ConvertToCurrencyType(ContentType, out CurrencyType type) ? type : CurrencyType.None;

    /// <summary>The offer that it belongs to.</summary>
    public StoreData? StoreData { get; private set; }

    /// <summary>
    /// Key of the cargo that the crate tooltip describes. It keeps its value when the item is
    /// filled with another kind.
    /// </summary>
    protected string CargoID { get; set; } = "";

    public static bool ConvertToCurrencyType(BundleContents contents, out CurrencyType type) => s_BundleContentConversions.TryGetValue(contents, out type);

    public static bool ConvertToBundleContents(CurrencyType type, out BundleContents contents) => s_CurrencyConversions.TryGetValue(type, out contents);

    public void Populate(BundleContents type, StoreData? storeData, string text)
    {
        // Kinds without a currency get a null icon, which leaves the current sprite in place.
        Sprite? icon = ConvertToCurrencyType(type, out CurrencyType currency) ? SpriteLoader.GetCurrencyImage(currency) : null;
        if (type == BundleContents.Crate && storeData != null)
        {
            // A crate has no currency, so its icon and its tooltip key come from the offer.
            // Without an offer both stay as they were.
            icon = storeData.GetCargoSprite();
            CargoID = storeData.m_CargoContentID1;
        }
        Show(type, storeData, icon, text);
    }

    public void ButtonTooltip(RectTransform button)
    {
        // Checked before the virtual call, so overrides don't run, and play no sound, while there
        // is no tooltip screen.
        if (TooltipScreen.Get() != null)
            OnTooltipButtonClicked(button);
    }

    public virtual void OnTooltipButtonClicked(RectTransform button)
    {
        switch (ContentType)
        {
            case BundleContents.Crate:
                ShowCargoTooltip(button);
                break;
            // Must come before the general currency case, which would match these kinds too. Their
            // texts come from the active event, and without one no tooltip opens.
            case >= BundleContents.EventCurrency01 and <= BundleContents.EventCurrency05:
                if (EventManager.GetActiveEventCurrency(EventUtil.ConvertBundleContentsToCurrencyType(ContentType)) is { } token)
                    ShowTooltip(button, token.LocalizedName, token.LocalizedDescription);
                break;
            // Matches the remaining kinds that convert to a currency, such as Gems or Intel.
            case var _ when CurrencyType is not CurrencyType.None and var currency:
                ShowTooltip(button, CurrencyTexts.GetLocalName(currency), CurrencyTexts.GetLocalTitleAndDescription(currency).Description);
                break;
            // Relies on the order of the enum. Of the kinds up to Cards, the cases above leave
            // Items, More, SpeedUps and Cards; one inserted before Cards would land here and need
            // a Text_TIP text.
            case <= BundleContents.Cards:
                ShowTooltip(button, LocUtil.LocalizeEnum(ContentType), LocUtil.Localize($"Text_TIP_{ContentType}_Desc"));
                break;
            default:
                Log.Warning($"Unhandled BundleContents type: {ContentType}");
                break;
        }
    }

    protected static void ShowTooltip(RectTransform button, string title, string description) =>
        Tips.Show("CONTENTS_ITEM_OTHER_" + button.GetHashCode(), button, title, description, sounds: false);

    /// <summary>A null icon or text leaves the current one.</summary>
    protected void Show(BundleContents type, StoreData? storeData, Sprite? icon, string? text)
    {
        ContentType = type;
        StoreData = storeData;
        if (icon != null)
            Icon?.Sprite = icon;
        if (text != null && Text != null)
            LocUtil.AssignText(Text, text);
    }

    private void ShowCargoTooltip(RectTransform button)
    {
        // An empty or unknown cargo ID opens nothing.
        if (!CargoShipmentContentsDB.TryGet(CargoID, out CargoShipmentContents? cargo))
            return;
        TooltipScreen.Get()?.CargoTip?.OpenTooltip(new CargoTipData("CONTENTS_ITEM_CRATE_" + button.GetHashCode(), cargo, PlayerWallet.Get()!.GetPvPTier())
        {
            position = new Vector3(button.ScreenRect.Center, 0),
        });
    }
}
