using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The report of what happened while the player was away.</summary>
public sealed partial class BaseHUDManager
{
    /// <summary>The raids on an absent player are fought after their login.</summary>
    private const string RAIDS_OVER_TYPE = "raids-over";
    private const float OVERLAY_OPACITY = .5f;

    private PlayerAttackedData? m_Report;
    private bool m_HasNewRaids;

    /// <summary>The last battle that a report of this visit lists; the player may not have seen it yet.</summary>
    private int m_LastReported;

    /// <summary>Called for every new battle in the log.</summary>
    public Action<ActivityLogScreen.BattleData>? OnBattleComplete { get; set; }

    /// <summary>
    /// Requests their report once it can open. The server deducts the loot with its response, and a player who is still in a menu would spend
    /// what has been stolen.
    /// </summary>
    public void ReportNewRaids() => m_HasNewRaids = true;

    /// <summary>
    /// Blocks input until the response has come: the server has already deducted the loot, and the player would spend or collect what has been
    /// stolen.
    /// </summary>
    public void RequestAttacks()
    {
        m_HasNewRaids = false;
        m_Report?.Settle();
        LoadingScreenManager.Instance?.ShowLoadingOverlay(OVERLAY_OPACITY);
        Faction side = PlayerWallet.Get()!.GetPlayerFaction();
        ServerInterface.GetAttackResults(reply =>
        {
            if (Get() != this || PlayerWallet.Get()!.GetPlayerFaction() != side)
                return TakeTotals(reply);
            LoadingScreenManager.Instance?.HideLoadingOverlay();
            return ProcessAttacks(reply);
        });
    }

    /// <summary>On a device's first visit only the report screen is skipped; the amounts are always applied.</summary>
    public bool ProcessAttacks(AttackResultsResponse reply)
    {
        PlayerAttackedData report = reply.cur == null ? new() : ReadLosses(reply.cur);
        bool isFirstVisit = !ProcessLogs(reply.activityLog ?? [], report);
        if (isFirstVisit || !report.HasNews)
        {
            report.Settle();
            report.MarkSeen();
        }
        else
        {
            m_Report = report;
            report.Wait();
            ScreenManager.Get().EnqueueScreen(ScreenType.PlayerAttacked, report);
        }

        if (reply.totalTrophies != null)
            PlayerWallet.Get()!.SetTrophies(reply.totalTrophies);
        foreach (ResourceBuilding left in reply.resourceBuildings ?? [])
            PlayerData.GetPlayerBaseData().GetBuilding(left.id)?.ProcessProductionAttack(left);

        CreditCollectionManger.Get()?.Init(reply.resourceBoat);
        return true;
    }

    /// <returns>False on a device's first visit to the faction's base, when the whole log counts as seen.</returns>
    public bool ProcessLogs(Messages.ActivityLogItem[] items, PlayerAttackedData report)
    {
        int last = PlayerPreferences.GetLastAttackReportByFaction(), newest = items.Max(ReadID) ?? 0;

        // A server whose data were lost or restored numbers its battles from the start, or from an earlier one.
        if (last == -1 || last > newest)
        {
            PlayerPreferences.SetLastAttackReport(newest);
            return false;
        }

        last = Math.Max(last, m_LastReported);
        var tally = new AttackTally(last);
        foreach (Messages.ActivityLogItem item in items)
        {
            if (ReadID(item) is not { } id || id <= last || new ActivityLogScreen.BattleData(item) is not { } battle || !battle.IsValid())
                continue;
            OnBattleComplete?.Invoke(battle);
            tally.Add(id, battle, report);
        }

        report.LastID = m_LastReported = tally.Shown;
        Log.Info($"BaseHUDManager.ProcessLogs() Last seen log id: {last} currently showing log id: {tally.Shown}");
        PlayerBase.DamageBuildings(tally.DestroyedBuildings);
        if (NonCombatHud.Get() is { } hud)
        {
            hud.TrophyGain = tally.TrophyGain;
            hud.PushBattles(tally.Battles);
        }

        // A defence that held may have completed a task.
        if (tally.Battles > 0)
            ServerInterface.GetAchievementList();
        PlayerWallet.Get()!.SetPendingInvasionTrophyLoss(tally.InvasionTrophyLoss);
        return true;
    }

    protected override void PostLoadUpdate()
    {
        if (m_Report is { IsSettled: false } && IsReportHeldUp())
            m_Report.Settle();

        // A click that has begun would go through the overlay.
        if (m_HasNewRaids && !Pointer.Held && !Pointer.Up && ScreenManager.CanProcessQueue() && !UI.Util.IsAnyMenuOpenOrQueued())
            RequestAttacks();
    }

    /// <summary>
    /// In a menu or a lesson the player could spend what has been stolen. A click that was under way when the report came may have opened it.
    /// </summary>
    private static bool IsReportHeldUp() =>
        !ScreenManager.Get().IsScreenOpen(ScreenType.PlayerAttacked) && (!ScreenManager.CanProcessQueue() || UI.Util.IsAnyMenuOpen());

    private static void OnRaidsOver(DateTime time) => Get()?.ReportNewRaids();

    /// <summary>
    /// The player has left, and will hear of the raids on the next visit. Until then they would see, and could spend, what has been stolen.
    /// </summary>
    private static bool TakeTotals(AttackResultsResponse reply)
    {
        if (reply.cur != null)
            CurrencyManager.Instance.SetCurrencies(reply.cur, CurrencySource.pvp_defeat);
        if (reply.totalTrophies != null)
            PlayerWallet.Get()!.SetTrophies(reply.totalTrophies);
        return true;
    }

    private static PlayerAttackedData ReadLosses(long[] amounts)
    {
        long[] left = [.. CurrencyManager.Instance.AddUnreported(amounts)];
        return new PlayerAttackedData
        {
            mineralLoss = GetChange(CurrencyType.Metal),
            oilLoss = GetChange(CurrencyType.Oil),
            intelLoss = GetChange(CurrencyType.Gold),
        };

        long GetChange(CurrencyType type) => left[(int)BraskUtil.ConvertCurrency(type)] - CurrencyManager.Instance.GetAmountOf(type);
    }

    private static int? ReadID(Messages.ActivityLogItem item) =>
        int.TryParse(item.id, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int id) ? id : null;
}
