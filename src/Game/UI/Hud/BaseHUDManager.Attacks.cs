using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The report of what happened while the player was away.</summary>
public sealed partial class BaseHUDManager
{
    private PlayerAttackedData? m_Report;
    private CurrencySnapshot? m_Known;

    /// <summary>Called for every new battle in the log.</summary>
    public Action<ActivityLogScreen.BattleData>? OnBattleComplete { get; set; }

    public void RequestAttacks()
    {
        m_Known?.Close();
        m_Known = new CurrencySnapshot();
        ServerInterface.GetAttackResults(static reply => Get()?.ProcessAttacks(reply) ?? true);
    }

    /// <summary>On a device's first visit only the report screen is skipped; the amounts are always applied.</summary>
    public bool ProcessAttacks(ServerInterface.AttackResultsResponse reply)
    {
        CurrencySnapshot known = m_Known ?? new CurrencySnapshot();
        known.Close();
        PlayerAttackedData report = ReadLosses(known, reply.cur ?? []);
        bool isFirstVisit = !ProcessLogs(reply.activityLog ?? [], report);
        if (isFirstVisit || !report.HasNews)
        {
            report.Settle();
        }
        else
        {
            m_Report = report;
            report.Wait();
            ScreenManager.Get().EnqueueScreen(ScreenType.PlayerAttacked, report);
        }

        if (reply.totalTrophies != null)
            PlayerWallet.Get()!.SetTrophies(reply.totalTrophies);
        foreach (ServerInterface.ResourceBuilding left in reply.resourceBuildings ?? [])
        {
            if (PlayerData.GetPlayerBaseData().GetBuilding(left.id) is { } building && !known.WasCollected(building))
                building.ProcessProductionAttack(left);
        }

        CreditCollectionManger.Get()?.Init(reply.resourceBoat);
        return true;
    }

    /// <returns>False on a device's first visit, when the whole log counts as seen.</returns>
    public bool ProcessLogs(ServerInterface.ActivityLogItem[] items, PlayerAttackedData report)
    {
        int last = PlayerPreferences.GetLastAttackReportByFaction();
        if (last == -1)
        {
            SetInitialAttackID(items);
            return false;
        }

        var tally = new AttackTally(last);
        foreach (ServerInterface.ActivityLogItem item in items)
        {
            if (ReadID(item) is not { } id || id <= last || new ActivityLogScreen.BattleData(item) is not { } battle || !battle.IsValid())
                continue;
            OnBattleComplete?.Invoke(battle);
            tally.Add(id, battle, report);
        }

        PlayerPreferences.SetLastAttackReport(tally.Shown);
        Log.Info($"BaseHUDManager.ProcessLogs() Last seen log id: {last} currently showing log id: {tally.Shown}");
        if (tally.Defeats > 0)
            PlayerBase.DamageBuildings(tally.DestroyedBuildings);
        if (NonCombatHud.Get() is { } hud)
        {
            hud.TrophyGain = tally.TrophyGain;
            hud.PushBattles(tally.Battles);
        }

        PlayerWallet.Get()!.SetPendingInvasionTrophyLoss(tally.InvasionTrophyLoss);
        return true;
    }

    public static void SetInitialAttackID(ServerInterface.ActivityLogItem[] items)
    {
        int heroes = -1, villains = -1;
        foreach (ServerInterface.ActivityLogItem item in items)
        {
            int id = ReadID(item) ?? -1;
            if (new ActivityLogScreen.BattleData(item).Faction == Faction.Brask)
                heroes = Math.Max(heroes, id);
            else
                villains = Math.Max(villains, id);
        }

        PlayerPreferences.SetBothFactionLastAttack(heroes, villains);
    }

    private static PlayerAttackedData ReadLosses(CurrencySnapshot known, long[] amounts) => new()
    {
        mineralLoss = known.GetChange(CurrencyType.Metal, amounts),
        oilLoss = known.GetChange(CurrencyType.Oil, amounts),
        intelLoss = known.GetChange(CurrencyType.Gold, amounts),
    };

    private static int? ReadID(ServerInterface.ActivityLogItem item) =>
        int.TryParse(item.id, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int id) ? id : null;
}
