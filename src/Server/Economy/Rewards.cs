namespace Ironvale.Server;

/// <summary>Pays the rewards of tasks and calendars.</summary>
internal sealed class Rewards(Loot loot)
{
    /// <summary>
    /// Rows may name several things, of which one is paid: a currency, an item or a crate, in this order. The game
    /// does the same by itself and only needs to be told what was in a crate, which is returned.
    /// </summary>
    public object? Pay(Request request, TaskReward reward)
    {
        Player player = request.Player;
        CurrencyType currency = reward.GetRewardCurrencyType();
        if (currency != CurrencyType.None)
        {
            player.Wallet.Change(
                Currencies.ConvertCurrency(currency, player.Faction), reward.m_CurrencyRewards[(int)currency], "reward " + reward.ID);
            return null;
        }

        if (reward.ItemRewardID.Length > 0)
        {
            player.Belongings.Items[reward.ItemRewardID] =
                player.Belongings.Items.GetValueOrDefault(reward.ItemRewardID) + reward.ItemRewardCount;
            return null;
        }

        return reward.RewardCargoID.Length > 0
            ? loot.Open(request, reward.RewardCargoID, player.Faction, player.Played.Tier)
            : null;
    }
}
