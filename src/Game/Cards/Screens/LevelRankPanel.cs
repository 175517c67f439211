using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows a card's level, the copies collected for the next one, and its price or other requirements.</summary>
public sealed class LevelRankPanel : Behaviour
{
    [Authored] public Text? LevelText { get; private set; }
    [Authored] public Text? ProgressBarText { get; private set; }
    [Authored] public SceneObject? ProgressBackground { get; private set; }
    [Authored] public Image? ProgressBar { get; private set; }
    [Authored] public SceneObject? ProgressFull { get; private set; }
    [Authored] public SceneObject? LevelUpIcon { get; private set; }
    [Authored] public Button? LevelUpButton { get; private set; }
    [Authored] public Text? LevelCostText { get; private set; }
    [Authored] public Button? RankUpButton { get; private set; }
    [Authored] public Text? HQLevelRequiredText { get; private set; }

    public void PopulateFromCard(IRosterItem card)
    {
        UnitLevelCost? next = UnitLevelCostDB.Get(card.GetLevel() + 1);
        int count = card.GetCount(), needed = card.GetTNL();
        bool isShort = count < needed, canLevelUp = card.CanLevelUp(), isMax = card.IsMaxLevel();
        LocUtil.AssignText(LevelText, card.GetLevel().ToString("D2", CultureInfo.InvariantCulture));
        LocUtil.AssignText(ProgressBarText, $"{count}/{needed}");
        ProgressBackground!.Active = isShort;
        ProgressBar!.Object.Active = isShort;
        ProgressBar.Amount = card.GetProgressPercent();
        ProgressFull!.Active = !isShort;
        bool canPay = next != null && Prices.Write(LevelCostText, CurrencyType.Unit, next.m_ArdelCost[(int)card.GetRarity()]);
        LevelUpButton!.Object.Active = !isMax;
        LevelUpButton.Interactable = canLevelUp;
        LevelUpIcon!.Active = canLevelUp;
        if (canLevelUp && canPay)
            UISheenStandard.EnableLoopingSheenAnimation(LevelUpButton.Object);
        else
            UISheenStandard.DisableLoopingSheenAnimation(LevelUpButton.Object);
        bool isHeldBack = !isShort && !canLevelUp && !isMax && next != null;
        HQLevelRequiredText!.Object.Active = isShort || isHeldBack;
        LocUtil.AssignText(HQLevelRequiredText, isHeldBack
            ? LocUtil.Localize("Text_DYN_RequiresHQLevel", next!.GetRequiredHQLevel(card.GetRarity()))
            : LocUtil.Localize("Text_DYN_RequiresMoreCard", needed - count));
        RankUpButton?.Object.Active = false;
    }
}
