namespace Ironvale.Server;

/// <summary>Pays the rewards of tasks and calendars.</summary>
internal sealed class Rewards(Loot loot)
{
    /// <summary>
    /// A row may name several rewards, of which the first is paid: a currency, an item or a crate. The client applies the same rule and
    /// only needs a crate's contents, which are returned.
    /// </summary>
    public CargoOpenedResult? Pay(Request request, TaskReward reward)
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
