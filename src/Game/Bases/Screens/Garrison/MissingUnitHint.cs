using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Replaces the list of a post for which the player has no card: names one to look for, and where it comes from.</summary>
public sealed class MissingUnitHint : Behaviour
{
    [Authored] public LockedUnitPanel? Card { get; private set; }
    [Authored] public Text? NameText { get; private set; }

    /// <summary>Only shown below the card's tier; from there on the card itself says that crates hold it.</summary>
    [Authored] public Text? TierText { get; private set; }

    public void Show(SoldierData card)
    {
        int tier = DBManager.Tables.GetPvPTier(card);
        Object.Active = true;
        Card!.Initialize(card);
        LocUtil.AssignText(NameText, card.GetTextName());
        LocUtil.LocalizeAndAssignText(TierText, "Text_TIP_TierUnit_Desc", tier);
        TierText!.Object.Active = tier > PlayerWallet.Get()!.GetPvPTier();
    }
}
