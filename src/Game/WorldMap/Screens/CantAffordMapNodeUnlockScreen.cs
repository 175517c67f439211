/*
 * Sells a missing amount of metal or units for hard currency, so that an area can be unlocked or
 * its battle skipped. Initialize must come first, since the area decides the currency and the
 * price. ShowMissing fills in the texts and returns what the shortage costs in hard currency, and
 * Buy charges the player through Pay before it asks WorldMapManager to act.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers to pay in Diamonds what is missing to unlock an area or to replace its opponent.</summary>
public sealed class CantAffordMapNodeUnlockScreen : ShortageScreen
{
    [Authored] private Text m_MessageText = null!, m_RequiredAmountText = null!;
    [Authored] private SceneObject m_StoreButton = null!;
    [Authored] private Image m_BigCurrencyIcon = null!, m_ButtonCurrencyIcon = null!;

    private WorldArea m_Area = null!;

    private bool IsForSale => m_Area.GetState() == WorldArea.State.Unlockable;

    /// <summary>
    /// Worked out afresh on each read, so currency and amount follow the area's current state:
    /// metal while it is unlockable, units otherwise.
    /// </summary>
    private (CurrencyType Type, int Amount) Cost =>
        IsForSale ? (CurrencyType.Metal, m_Area.Data.m_AreaUnlockCost) : (CurrencyType.Unit, WorldMapManager.Get()!.GetNewOpponentCost());

    public void Initialize(WorldArea area)
    {
        m_Area = area;
        if (IsForSale || area.Node.Item != null)
        {
            ShowShortage();
        }
        else
        {
            Log.Error("CantAffordMapNodeUnlockScreen.Initialize() Don't know what to do with node " + area.Node.Data.m_ID);
            Close();
        }
    }

    public void ButtonStore()
    {
        Close();
        StoreScreen.ShowResourcesAbove("Map_Node_Unlock", CurrencyType.None);
    }

    protected override int ShowMissing()
    {
        (CurrencyType type, int cost) = Cost;
        // With a cost of 500 and 320 free, 180 are missing; a balance above the cost gives 0, not
        // a negative shortage.
        int missing = (int)Math.Max(cost - CurrencyManager.Instance.GetFreeAmountOf(type), 0);
        string amount = Core.Util.FormatNumber(missing);
        LocUtil.AssignText(m_MessageText, type switch
        {
            CurrencyType.Unit => LocUtil.Localize("Text_NeedCurrency_Message_Credits", amount, LocUtil.LocalizeEnum(type)),
            CurrencyType.Metal => LocUtil.Localize("Text_NeedCurrency_Message_Minerals", amount, LocUtil.LocalizeEnum(type)),
            _ => "",
        });
        LocUtil.LocalizeAndAssignText(m_RequiredAmountText, "Text_BUILD_NeedCurrency_MissingLabel", amount);
        m_StoreButton.Active = StoreScreen.IsPageOpen(StorePage.Resources);
        m_BigCurrencyIcon.Sprite = m_ButtonCurrencyIcon.Sprite = SpriteLoader.GetCurrencyImage(type);
        return BraskUtil.ExchangeToHardCurrency(type, missing);
    }

    protected override void Buy()
    {
        // Checked before anything is deducted, so a player short of hard currency loses none of
        // the other currency either.
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, HardCurrencyCost))
        {
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, HardCurrencyCost);
        }
        else if (IsForSale)
        {
            // Pay reads Cost again, so it must run before UnlockArea can change the state that
            // Cost depends on.
            Pay(CurrencySource.unlock_map_area);
            WorldMapManager.Get()!.UnlockArea(m_Area.Data.m_AreaID, canSpendHardCurrency: true);
        }
        else if (m_Area.Node.Item != null)
        {
            Pay(CurrencySource.new_opponent_response);
            WorldMapManager.Get()!.SkipBattle(m_Area.Data.m_AreaID, canSpendHardCurrency: true);
        }
        else
        {
            Log.Error("CantAffordMapNodeUnlockScreen.ButtonInstant() Don't know what to do with node " + m_Area.Node.Data.m_ID);
        }

        // Reached from every branch, also after the prompt for more hard currency.
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        ScreenManager.Get().ClearStack();
    }

    /// <summary>Takes what there is of the currency, and Diamonds for the rest.</summary>
    private void Pay(CurrencySource source)
    {
        (CurrencyType type, int cost) = Cost;
        CurrencyManager wallet = CurrencyManager.Instance;
        AudioManager.Instance?.PlaySound(WorldMapContextScreen.PURCHASE_SOUND);
        // Capped at the free balance: of a cost of 500 with 320 free, only 320 are taken here.
        wallet.DeductCost(type, Math.Min(cost, wallet.GetFreeAmountOf(type)), source);
        wallet.DeductCost(CurrencyType.HardCurrency, HardCurrencyCost, source);
    }
}
