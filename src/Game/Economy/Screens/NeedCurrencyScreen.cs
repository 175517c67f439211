using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the missing amount, its price in Diamonds, and a button to the store.</summary>
public sealed class NeedCurrencyScreen : Screen
{
    private Action<CurrencyType>? m_OnStoreButtonClicked;
    private CurrencyType m_MissingType = CurrencyType.None;

    [Authored] public Text? MessageText { get; private set; }
    [Authored] public Text? RequiredAmountText { get; private set; }
    [Authored] public Text? PurchaseCostText { get; private set; }
    [Authored] public Image? RequireTypeIcon { get; private set; }
    [Authored] public Image? CurrencyImage { get; private set; }
    [Authored] public SceneObject? PurchaseButton { get; private set; }
    [Authored] public SceneObject? StoreButton { get; private set; }
    [Authored] public SceneObject? OkButton { get; private set; }

    /// <summary>Leads to where the player earns what the store doesn't sell.</summary>
    [Authored] public SceneObject? WayButton { get; private set; }

    /// <summary>The default store action; event currencies open the event's store.</summary>
    public static void HandleStoreButton(CurrencyType type)
    {
        if (type <= CurrencyType.Alliance)
        {
            StoreScreen.ShowResources("Need_Currency", type);
            return;
        }

        // An offer of the open store may be what lacks the currency.
        ScreenManager.Get().UnwindStackAbove(ScreenType.Store);
        StoreScreen.ShowEventStore("Need_Currency_Event");
    }

    /// <summary>Opens the popup for a price that the player can't pay.</summary>
    public static void Prompt(CurrencyType type, long required, Action<CurrencyType>? onStoreButtonClicked = null, Action? onClosed = null) =>
        ScreenManager.Get().OpenScreen<NeedCurrencyScreen>(ScreenType.NeedCurrency, onClosed)?.Initialize(type, required, onStoreButtonClicked);

    /// <param name="type">The missing currency.</param>
    /// <param name="required">The full price.</param>
    /// <param name="onStoreButtonClicked">Replaces the default store action, once.</param>
    public void Initialize(CurrencyType type, long required, Action<CurrencyType>? onStoreButtonClicked = null)
    {
        long shortfall = required - CurrencyManager.Instance.GetFreeAmountOf(type);
        m_MissingType = type;
        m_OnStoreButtonClicked = onStoreButtonClicked;
        bool isAlliance = type == CurrencyType.Alliance;
        LocUtil.AssignText(MessageText, isAlliance
            ? LocUtil.Localize("Text_BUILD_NeedAllianceCurrency_Confirm", LocUtil.LocalizeUpper(AllianceCurrencyKey))
            : LocUtil.Localize("Text_BUILD_NeedCurrency_Diamonds", Core.Util.FormatNumber(shortfall), CurrencyTexts.GetLocalName(type)));
        LocUtil.LocalizeAndAssignText(RequiredAmountText, "Text_BUILD_NeedCurrency_MissingLabel", Core.Util.FormatNumber(shortfall));
        Prices.Write(PurchaseCostText, CurrencyType.HardCurrency, BraskUtil.ExchangeToHardCurrency(type, (int)Math.Min(shortfall, int.MaxValue)));
        RequireTypeIcon!.Sprite = CurrencyImage!.Sprite = SpriteLoader.GetCurrencyImage(type);
        StoreButton!.Active = StoreOffers.IsSold(type);
        OkButton!.Active = !StoreButton.Active;
        WayButton!.Active = !StoreButton.Active && CurrencyOrigin.IsReachable(type);
        PurchaseButton!.Active = false;
    }

    public void ButtonPurchase() => Close();

    public void ButtonStore()
    {
        Close();
        Action<CurrencyType> way = m_OnStoreButtonClicked ?? HandleStoreButton;
        m_OnStoreButtonClicked = null;
        way(m_MissingType);
    }

    public void ButtonWay()
    {
        Close();
        CurrencyOrigin.GoTo(m_MissingType);
    }

    protected override void OnOpen() => AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_BTN_REFUSED);

    private static string AllianceCurrencyKey =>
        PlayerWallet.Get()?.GetAllianceCurrencyFaction() == Faction.Brask ? "Text_ENUM_Ardel" : "Text_ENUM_Tazon";
}
