/*
 * Turns the login record into the state of the wallet, the currencies, the base and the account.
 * InitWithJson first rejects a record without a user id, then clears what another account would
 * leave behind, and then lets the Take methods copy their parts. The order matters: TakeProfile
 * overwrites Played.UserID, so the accounts must be compared before it, and RefreshBigBattle has
 * to see the new keys. Cards and buildings are cleared and rebuilt, while crates are overwritten
 * slot by slot.
 */
using System.Globalization;

namespace Ironvale.Game;

/// <summary>Reads the player's record from the login response.</summary>
public sealed partial class PlayerWallet
{
    /// <summary>Returns false and leaves the wallet unchanged if there is no usable record.</summary>
    public bool InitWithJson(string? text)
    {
        if (Str.IsEmpty(text))
        {
            Log.Error("[Login] User data from server is invalid");
            return false;
        }

        var player = ServerInterface.SafeDeserialize<PlayerUpdate>(text);
        if (Str.IsEmpty(player?.userid))
            return false;

        if (player!.userid != Played.UserID)
            ForgetOtherAccount();
        TakeProfile(player);
        TakeAlliance(player.allianceinfo);
        CurrencyManager.Instance.Initialize(player);
        PlayerData.GetPlayerBaseData().InitExtraData(player.json);
        m_Keys = player.keys ?? [];
        RefreshBigBattle();
        TakeCards(player);
        TakeBuildings(player);
        TakeCrates(player);
        BraskAnalyticsManager.Instance?.LoginEventAnalytics();
        return true;
    }

    /// <summary>Clears the state that the new account's record would not overwrite.</summary>
    private void ForgetOtherAccount()
    {
        // Skipped when the same account logs in again, so its destroyed buildings and donation
        // counts survive that.
        Array.Clear(m_Crates);
        m_PvpDestroyedBuildings.Clear();
        m_DonationsPerRequest.Clear();
        m_DonationTotal = 0;
        m_PlayerHasDonationRequest = false;
        Array.Clear(m_PendingInvasionTrophyLoss);
    }

    private void TakeProfile(PlayerUpdate player)
    {
        string name = player.name ?? "";
        m_Name = AccountsManager.GetDisplayName(name);
        ELogs.Instance.SetUserID(m_Name);
        AccountsManager.SetBraskPlayerID(player.userid!);
        AccountsManager.SetBraskPlayerPassword(player.password ?? "");
        AccountsManager.SetBraskPlayerName(name);
        AccountsManager.SetBraskPlayerLevel(player.level);

        Played.UserID = player.userid!;
        m_Level = player.level;
        m_LastLevelClaimed = player.lastLevelRewarded;
        // A value beyond the range of int wraps around and doesn't throw, even where overflow
        // checks are switched on.
        m_BraskXP = unchecked((int)player.exp);
        m_SkarnXP = unchecked((int)player.exp1);
        m_BraskAreaLevel = Entry(player.baseArea, 0);
        m_SkarnAreaLevel = Entry(player.baseArea, 1);
        m_Trophies = player.trophies;
        m_PvpTier = player.pvp_tier;
        // A number that maps to None leaves the active side as it was.
        if (Factions.IntToFaction(player.currentFaction) is var faction and not Faction.None)
            Played.Side = faction;
    }

    private void TakeAlliance(UserAllianceInfo? info)
    {
        // The player may have left the alliance since the last login, so a missing record or an id
        // below 1 clears the old data. Otherwise this record supplies just the id and the rank.
        if (info is not { allianceID: >= 1 })
        {
            ClearAllianceData();
            return;
        }

        m_Alliance = info.allianceID;
        m_Rank = (Rank)info.rank;
    }

    private void TakeCards(PlayerUpdate player)
    {
        // Emptied first, so that a card which is no longer in the record disappears.
        m_Roster.Clear();
        m_SpellRoster.Clear();
        m_Items.Clear();
        foreach (CardUpdate card in (player.units ?? []).Values)
            UpdateCard(card);
        // Every player has this spell, regardless of the record.
        m_SpellRoster.UpdateCardFromServer(new CardUpdate { coreid = SpellData.FLARE, level = 1 });
    }

    private static void TakeBuildings(PlayerUpdate player)
    {
        PlayerBaseData bases = PlayerData.GetPlayerBaseData();
        bases.ClearBuildings();
        foreach ((string key, BuildingUpdate update) in player.buildings ?? [])
        {
            // The keys are building ids as text, read the same way under any language setting. An
            // unreadable key costs just its own entry, and -1 is skipped without a message.
            if (!int.TryParse(key, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int id))
            {
                Log.Info("[Login] failed to get valid building data");
                continue;
            }

            if (id == -1)
                continue;
            var building = new PlayerBuilding();
            building.InitializeFromUpdate(id, update);
            bases.AddBuilding(building, update.faction == 1 ? Faction.Skarn : Faction.Brask);
        }
    }

    private void TakeCrates(PlayerUpdate player)
    {
        foreach (CargoServerUpdate? crate in player.crates ?? [])
        {
            if (crate == null)
                continue;
            // The slot indexes the crates of both factions together, so it can be used without
            // converting it by faction.
            if (crate.slot >= 0 && crate.slot < m_Crates.Length)
                m_Crates[crate.slot] = new LootCargo(crate);
            else
                Log.Info("[Login] crate not stored; index beyond slot range.");
        }
    }
}
