using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The texts and images of missions, achievements, tips and their rewards.</summary>
public static class TaskLook
{
    /// <summary>Of a reward that flies to its counter. More would hide the row and the tabs above it.</summary>
    private const int MOST_ICONS = 8;

    public static string GetTextName(this AchievableData task) => LocUtil.Localize(
        task.m_TextName, task switch { AchievementData step => step.AchievementLevel, TipsData tip => tip.AchievementLevel, _ => 1 });

    /// <summary>Camps open one after another. For one that is still closed, the next one is named as well.</summary>
    public static string GetTextDescription(this AchievableData task)
    {
        string text = LocUtil.Localize(task.m_TextDescription, Core.Util.FormatNumber(task.Val1));
        return task is { Type: AchievableType.CampaignWin, m_Str1.Length: > 0 }
            && WorldMapManager.GetCampsAhead().FirstOrDefault() is { } next && next.m_NodeID != task.m_Str1
                ? $"{text}\n{LocUtil.Localize("Text_Mission_NextCamp", LocUtil.Localize(next.m_TextName))}"
                : text;
    }

    /// <summary>Shows the button of an open task. If only the other side's battles count, it offers to change sides.</summary>
    public static void OfferShortcut(this AchievableData task, Button button, bool isOpen)
    {
        button.Object.Active = isOpen && !TutorialManager.IsOnRails();
        LocUtil.LocalizeAndAssignText(button.Object.GetBelow<Text>(inactive: true), task.IsForOtherSide() ? "Text_Profile_ChangeSide" : "Text_UI_GoThere");
    }

    /// <param name="task">The task whose button was clicked.</param>
    /// <param name="guide">Leads to where the player can do it.</param>
    public static void TakeShortcut(this AchievableData task, Action guide) =>
        AchievementScreen.LeaveFor(task.IsForOtherSide() ? PlayerInfo.OnFactionChangeClicked : guide);

    private static bool IsForOtherSide(this AchievableData task) =>
        TaskRules.GetSide(task) is not Faction.None and var side && side != PlayerWallet.Get()!.GetPlayerFaction();

    /// <summary>A text key, like the description.</summary>
    public static string GetTitleForReward(this TaskReward task) =>
        UI.Util.GetTitleForReward(task.RewardCargoID, task.ItemRewardID, task.GetRewardCurrencyType(), null);

    public static string GetDescriptionForReward(this TaskReward task) =>
        UI.Util.GetDescriptionForReward(task.RewardCargoID, task.ItemRewardID, task.GetRewardCurrencyType(), null);

    public static Sprite? GetIconForReward(this TaskReward task) =>
        UI.Util.GetIconForReward(task.RewardCargoID, task.ItemRewardID, task.GetRewardCurrencyType(), null);

    /// <summary>The currency that a task pays; null for items and crates. Amounts that grow with the tier are paid as a pouch.</summary>
    public static (CurrencyType Type, int Amount)? GetCurrency(this TaskReward task) =>
        task.GetRewardCurrencyType() is not CurrencyType.None and var currency
            ? (currency, task.m_CurrencyRewards[(int)currency])
            : CargoRanges.GetPouchContent(task.RewardCargoID);

    public static (Sprite? Icon, int Quantity) GetShownReward(this TaskReward task) =>
        CargoRanges.GetPouchContent(task.RewardCargoID) is var (currency, amount)
            ? (SpriteLoader.GetPiece(currency), amount)
            : (task.GetIconForReward(), task.GetRewardQuantity());

    public static void DescribeReward(this TaskReward task, TooltipButton tooltip)
    {
        tooltip.OverrideTitle(LocUtil.Localize(task.GetTitleForReward()));
        tooltip.OverrideDescription(LocUtil.Localize(task.GetDescriptionForReward()));
    }

    /// <summary>Sends a currency to its resource bar, and any other reward to its icon. The callback always runs.</summary>
    public static void FlyReward(this TaskReward task, Button from, Image icon, Action arrived)
    {
        if (WorldUINotificationManager.Get() is not { } flights)
        {
            arrived();
        }
        else if (task.GetCurrency() is var (currency, amount))
        {
            int count = Math.Min(amount, MOST_ICONS);
            flights.SpawnTaskReward(icon.Rect, currency, count, arrived);
        }
        else
        {
            flights.SpawnIconExplosion(
                (RectTransform)from.Transform, icon.Rect, icon.Sprite, task.GetRewardQuantity(), null, arrived, ScreenDepth.SubStoreResources);
        }
    }
}
