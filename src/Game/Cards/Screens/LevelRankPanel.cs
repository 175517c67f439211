/*
 * Draws a card's level, progress, requirement and level-up button from the card passed to
 * PopulateFromCard. No card is kept, so the caller must pass it again after its level, its copies
 * or the player's money change. GetRequirement and ShowButton each ask the card whether it can
 * level up, so the reason shown and the button agree. BumpLevel plays an animation and leaves the
 * texts as they are.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows a card's level, the copies collected for the next one, and its price or other requirements.</summary>
public sealed class LevelRankPanel : Behaviour
{
    private const float LEVEL_BUMP = 1.5f;

    [Authored] public Text? LevelText { get; private set; }
    [Authored] public Text? ProgressCaption { get; private set; }
    [Authored] public CardProgress? Progress { get; private set; }
    [Authored] public SceneObject? LevelUpIcon { get; private set; }
    [Authored] public Button? LevelUpButton { get; private set; }
    [Authored] public Text? LevelCostText { get; private set; }
    [Authored] public Button? RankUpButton { get; private set; }
    [Authored] public Text? HQLevelRequiredText { get; private set; }

    public void PopulateFromCard(IRosterItem card)
    {
        LocUtil.AssignText(LevelText, CardLook.WriteLevel(card.GetLevel()));
        LocUtil.AssignText(ProgressCaption, card.IsMaxLevel()
            ? LocUtil.Localize("Text_UI_Max")
            : LocUtil.Localize("Text_Cards_ForLevel", card.GetLevel() + 1));
        Progress!.Show(card);
        ShowButton(card);
        string requirement = GetRequirement(card);
        HQLevelRequiredText!.Object.Active = requirement.Length > 0;
        LocUtil.AssignText(HQLevelRequiredText, requirement);
        RankUpButton?.Object.Active = false;
    }

    public void BumpLevel() => LevelText!.Get<UIBloopAnimation>()?.BloopEvent(LEVEL_BUMP);

    private static string GetRequirement(IRosterItem card)
    {
        // An empty result hides the label in PopulateFromCard. It covers a card at its highest
        // level, one that can level up, and one with no cost row for the next level.
        if (card.IsMaxLevel() || card.CanLevelUp() || UnitLevelCostDB.Get(card.GetLevel() + 1) is not { } next)
            return "";
        // Missing copies are named first: 7 held of 10 asks for 3 more. With enough copies, the HQ
        // level is given as the reason.
        return card.GetCount() < card.GetTNL()
            ? LocUtil.Localize("Text_DYN_RequiresMoreCard", card.GetTNL() - card.GetCount())
            : LocUtil.Localize("Text_DYN_RequiresHQLevel", next.GetRequiredHQLevel(card.GetRarity()));
    }

    private void ShowButton(IRosterItem card)
    {
        bool canLevelUp = card.CanLevelUp(), canPay = Prices.Write(LevelCostText, CurrencyType.Unit, card.GetLevelUpCost());
        LevelUpButton!.Object.Active = !card.IsMaxLevel();
        // Price plays no part here: a card that can level up stays clickable without the money,
        // and UnitCollection.OnUpgradeClicked then opens the can't-afford screen.
        LevelUpButton.Interactable = canLevelUp;
        LevelUpIcon!.Active = canLevelUp;
        Prices.ShowOn(LevelUpButton, canLevelUp && canPay);
        if (canLevelUp && canPay)
        {
            LevelCostText!.Color = Skin.Inks.OnAccent;
            UISheenStandard.EnableLoopingSheenAnimation(LevelUpButton.Object);
        }
        else
        {
            UISheenStandard.DisableLoopingSheenAnimation(LevelUpButton.Object);
        }
    }
}
