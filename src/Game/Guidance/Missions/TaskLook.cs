using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The texts and images of missions, achievements, tips and their rewards.</summary>
public static class TaskLook
{
    private static readonly CurrencyType[] s_PouchCurrencies = [CurrencyType.Oil, CurrencyType.Metal, CurrencyType.Unit];

    public static string GetTextName(this AchievableData task) => LocUtil.Localize(
        task.m_TextName, task switch { AchievementData step => step.AchievementLevel, TipsData tip => tip.AchievementLevel, _ => 1 });

    public static string GetTextDescription(this AchievableData task) =>
        LocUtil.Localize(task.m_TextDescription, Core.Util.FormatNumber(task.Val1));

    /// <summary>A text key, like the description.</summary>
    public static string GetTitleForReward(this TaskReward task) =>
        UI.Util.GetTitleForReward(task.RewardCargoID, task.ItemRewardID, task.GetRewardCurrencyType(), null);

    public static string GetDescriptionForReward(this TaskReward task) =>
        UI.Util.GetDescriptionForReward(task.RewardCargoID, task.ItemRewardID, task.GetRewardCurrencyType(), null);

    public static Sprite? GetIconForReward(this TaskReward task) =>
        UI.Util.GetIconForReward(task.RewardCargoID, task.ItemRewardID, task.GetRewardCurrencyType(), null);

    /// <summary>Amounts that grow with the tier are paid as a pouch with one fixed content; the player sees that content.</summary>
    public static (Sprite? Icon, int Quantity) GetShownReward(this TaskReward task)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        if (CargoShipmentContentsDB.TryGet(task.RewardCargoID, out CargoShipmentContents? pouch)
            && pouch.CalculateCardMinMax(wallet.GetPlayerFaction(), wallet.GetPvPTier()).Max == 0)
        {
            foreach (CurrencyType currency in s_PouchCurrencies)
            {
                MinMax amount = pouch.CalculateCurrencyMinMax(currency, wallet.GetPlayerFaction(), wallet.GetPvPTier());
                if (amount.Min > 0 && amount.Min == amount.Max)
                    return (SpriteLoader.GetCurrencyImage(currency), (int)amount.Min);
            }
        }

        return (task.GetIconForReward(), task.GetRewardQuantity());
    }

    public static void DescribeReward(this TaskReward task, TooltipButton tooltip)
    {
        tooltip.OverrideTitle(LocUtil.Localize(task.GetTitleForReward()));
        tooltip.OverrideDescription(LocUtil.Localize(task.GetDescriptionForReward()));
    }

    /// <summary>Sends a currency to its resource bar, and any other reward to its icon. The callback always runs.</summary>
    public static void FlyReward(this TaskReward task, Button from, Image icon, Action arrived)
    {
        var start = (RectTransform)from.Transform;
        if (WorldUINotificationManager.Get() is not { } flights)
            arrived();
        else if (task.GetRewardCurrencyType() is var currency and not CurrencyType.None)
            flights.SpawnCurrencyExplosion(start, currency, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, arrived, ScreenDepth.Top);
        else
            flights.SpawnIconExplosion(start, icon.Rect, icon.Sprite, task.GetRewardQuantity(), null, arrived, ScreenDepth.SubStoreResources);
    }
}
