using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers to pay in Diamonds what is missing to unlock an area or to replace its opponent.</summary>
public sealed class CantAffordMapNodeUnlockScreen : Screen
{
    [Authored] private Text m_MessageText = null!, m_RequiredAmountText = null!, m_InstantCostText = null!;
    [Authored] private SceneObject m_StoreButton = null!;
    [Authored] private Image m_BigCurrencyIcon = null!, m_ButtonCurrencyIcon = null!;

    private WorldArea m_Area = null!;
    private int m_HardCurrencyCost = -1;

    private bool IsForSale => m_Area.GetState() == WorldArea.State.Unlockable;

    public void Initialize(WorldArea area)
    {
        m_Area = area;
        if (IsForSale)
        {
            SetUp(area.Data.m_AreaUnlockCost, CurrencyType.Metal);
        }
        else if (area.Node.Item != null)
        {
            SetUp(WorldMapManager.Get()!.GetNewOpponentCost(), CurrencyType.Unit);
        }
        else
        {
            Log.Error("CantAffordMapNodeUnlockScreen.Initialize() Don't know what to do with node " + area.Node.Data.m_ID);
            Close();
        }
    }

    public void SetUp(int cost, CurrencyType type)
    {
        int missing = (int)(cost - CurrencyManager.Instance.GetFreeAmountOf(type));
        string amount = Core.Util.FormatNumber(missing);
        m_HardCurrencyCost = BraskUtil.ExchangeToHardCurrency(type, missing);
        LocUtil.AssignText(m_MessageText, type switch
        {
            CurrencyType.Unit => LocUtil.Localize("Text_NeedCurrency_Message_Credits", amount, LocUtil.LocalizeEnum(type)),
            CurrencyType.Metal => LocUtil.Localize("Text_NeedCurrency_Message_Minerals", amount, LocUtil.LocalizeEnum(type)),
            _ => "",
        });
        LocUtil.LocalizeAndAssignText(m_RequiredAmountText, "Text_BUILD_NeedCurrency_MissingLabel", amount);
        Prices.WriteOnButton(m_InstantCostText, m_HardCurrencyCost);
        m_StoreButton.Active = StoreScreen.IsPageOpen(StorePage.Resources);
        m_BigCurrencyIcon.Sprite = m_ButtonCurrencyIcon.Sprite = SpriteLoader.GetCurrencyImage(type);
    }

    public void ButtonInstant()
    {
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, m_HardCurrencyCost))
        {
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, m_HardCurrencyCost);
        }
        else if (IsForSale)
        {
            Pay(CurrencyType.Metal, CurrencySource.unlock_map_area);
            WorldMapManager.Get()!.UnlockArea(m_Area.Data.m_AreaID, canSpendHardCurrency: true);
        }
        else if (m_Area.Node.Item != null)
        {
            Pay(CurrencyType.Unit, CurrencySource.new_opponent_response);
            WorldMapManager.Get()!.SkipBattle(m_Area.Data.m_AreaID, canSpendHardCurrency: true);
        }
        else
        {
            Log.Error("CantAffordMapNodeUnlockScreen.ButtonInstant() Don't know what to do with node " + m_Area.Node.Data.m_ID);
        }

        Close();
    }

    public void ButtonStore()
    {
        Close();
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("Map_Node_Unlock", StorePage.Resources, CurrencyType.None);
    }

    protected override void OnOpen() => ScreenManager.Get().ClearStack();

    /// <summary>Takes all there is of a currency, and Diamonds for the rest.</summary>
    private void Pay(CurrencyType type, CurrencySource source)
    {
        CurrencyManager wallet = CurrencyManager.Instance;
        AudioManager.Instance?.PlaySound(WorldMapContextScreen.PURCHASE_SOUND);
        wallet.DeductCost(type, wallet.GetFreeAmountOf(type), source);
        wallet.DeductCost(CurrencyType.HardCurrency, m_HardCurrencyCost, source);
    }
}
