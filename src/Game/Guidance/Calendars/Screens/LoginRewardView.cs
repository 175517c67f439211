/*
 * Turns a calendar day into icon, amount, name and tooltip for the panels derived from it. A
 * derived panel calls ShowReward with its day, which also fills the tooltip through SetTooltip.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Base class for the panels that show the reward of a calendar day.</summary>
public abstract class LoginRewardView : Behaviour
{
    [Authored] public Text? Title { get; private set; }
    [Authored] public Text? Amount { get; private set; }
    [Authored] public Image? Icon { get; private set; }
    [Authored] public TooltipButton? TTButton { get; private set; }

    /// <summary>Only layouts with room for it have one.</summary>
    [Authored] public Text? RewardName { get; private set; }

    /// <summary>Optional.</summary>
    [Authored] public Niche? Niche { get; private set; }

    protected void ShowReward(LoginCalendarGroupDay day)
    {
        // The pattern matches only when the day pays a currency. Otherwise the niche is chosen
        // from the crate or item ID.
        Niche?.Show(day.GetCurrency() is var (currency, _) ? Niche.KindOf(currency) : Niche.KindOf(day.RewardCargoID, day.ItemRewardID, default));
        LocUtil.AssignText(Amount, UI.Util.ResourceQuantity(day.GetShownReward().Quantity));
        LocUtil.LocalizeAndAssignText(RewardName, day.GetTitleForReward());
        // Icon and TTButton must be assigned in each layout, unlike the optional Niche.
        Icon!.Sprite = day.GetIconForReward();
        SetTooltip(day.GetTitleForReward(), day.GetDescriptionForReward());
    }

    protected void SetTooltip(string titleKey, string descriptionKey)
    {
        TTButton!.OverrideTitle(LocUtil.Localize(titleKey));
        TTButton.OverrideDescription(LocUtil.Localize(descriptionKey));
    }
}
