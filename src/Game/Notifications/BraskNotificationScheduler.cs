/*
 * Turns the player's timers, stores and production into delayed notifications. ScheduleAll runs
 * one method per topic; each works out the minutes until its event and passes them to
 * ScheduleNotification, which finds the table row, adds its delays and repeats, and queues the
 * copies with the NotificationManager. Initialize gives that manager its settings and this
 * scheduler. The ID offset is shared by a whole pass, so ScheduleAll resets it before anything is
 * queued.
 */
namespace Ironvale.Game;

/// <summary>Works out when something will be ready for the player, and queues a notification for each such moment.</summary>
public sealed class BraskNotificationScheduler : BaseScheduler
{
    /// <summary>
    /// Serves as seconds per minute and as minutes per hour; being a float, it also keeps fractions
    /// when whole seconds are divided by it.
    /// </summary>
    private const float TIMECONSTANT = 60;
    private const string ALERTS_OFF = "GameOptions_AlertsOff";

    private int m_IDOffset;

    private BraskNotificationScheduler()
    {
    }

    public static BraskNotificationScheduler Instance { get; } = new();

    /// <summary>The switch in the settings. It is stored, because a player who declines a background process does so permanently.</summary>
    public static bool CanSendNotifications
    {
        // The stored value is inverted: 0 means notifications are on, 1 means off.
        get => Prefs.GetInt(ALERTS_OFF) == 0;
        set => Prefs.SetInt(ALERTS_OFF, value ? 0 : 1);
    }

    public static void CancelAllNotifications() => NotificationManager.Instance?.CancelAllNotifications();

    public void Initialize()
    {
        GlobalTunableDB tunables = GlobalTunableDB.Instance;
        NotificationManager.Instance?.Init(
            tunables.GetInt("Notification_SleepTime_Start"),
            tunables.GetInt("Notification_SleepTime_End"),
            tunables.GetInt("Notification_GapMin"),
            "Brask Channel",
            this);
    }

    /// <summary>The order matters: of two notifications that are too close, the first is kept.</summary>
    public override void ScheduleAll()
    {
        if (!CanSendNotifications || !DBManager.IsDataAvailable || PlayerWallet.Get() is not { } wallet)
            return;
        // Restarting the offset gives the same sequence of notifications the same IDs in each
        // pass.
        m_IDOffset = 0;
        // The player's own faction comes first, so its notifications are queued before the other
        // side's within each topic.
        Faction[] factions = [wallet.GetPlayerFaction(), Factions.OppositeFaction(wallet.GetPlayerFaction())];
        foreach (PlayerBuilding building in factions.SelectMany(GetBuildings))
            building.UpdateTimers();
        ScheduleNotification("Notification_ID_ComeBack", 0, Faction.None);
        ScheduleAllianceRequest(wallet);
        ScheduleCargo(wallet);
        ScheduleCredits(wallet.GetPlayerFaction());
        Array.ForEach(factions, ScheduleBuilding);
        Array.ForEach(factions, ScheduleUnitsHealed);
        Array.ForEach(factions, ScheduleResources);
    }

    private static List<PlayerBuilding> GetBuildings(Faction faction) => PlayerData.GetPlayerBaseData().GetBuildings(faction);

    /// <summary>
    /// Faction.None stands for news that belongs to no side: it gets no faction text before the
    /// body and stays white, as does a faction whose colour setting is empty.
    /// </summary>
    private static Notification Describe(LocalNotificationData row, Faction faction)
    {
        string body = LocUtil.Localize(row.BodyID);
        string color = faction == Faction.None ? "" : GlobalTunableDB.Instance.GetString($"Notification_Color_{faction}");
        return new Notification
        {
            m_Header = LocUtil.Localize(row.TitleID),
            m_Body = faction == Faction.None ? body : $"{LocUtil.Localize($"Text_Notif_{faction}")} {body}",
            m_Priority = row.Priority,
            m_Color = color.Length > 0 ? ColorConst.FromHex(color) : Color.White,
        };
    }

    private void ScheduleAllianceRequest(PlayerWallet wallet)
    {
        // The request timer is a point in time in seconds, so the current time is subtracted to
        // get what remains.
        if (wallet.PlayerHasDonationRequest())
            ScheduleNotification("Notification_ID_AllianceCard", (wallet.GetDonationRequestTimer() - ServerTime.UtcNowTimestamp) / TIMECONSTANT, Faction.None);
    }

    private void ScheduleCargo(PlayerWallet wallet)
    {
        foreach (LootCargo crate in wallet.GetCrates().OfType<LootCargo>().Where(static crate => crate.GetState() == LootCargo.CargoState.Unlocking))
        {
            // A grade without a case gives null and is skipped.
            string? id = crate.GetGrade() switch
            {
                CargoGrade.Free => "Notification_ID_FreeCargo",
                CargoGrade.Bronze or CargoGrade.Silver or CargoGrade.Gold or CargoGrade.Titanium or CargoGrade.Platinum => "Notification_ID_TimedCargo",
                _ => null,
            };
            if (id != null)
                ScheduleNotification(id, crate.GetTimeRemaining() / TIMECONSTANT, Faction.None);
        }
    }

    private void ScheduleCredits(Faction faction)
    {
        if (CreditCollectionManger.Get() is not { } boat || boat.GetCreditGenerationRate() <= 0)
            return;
        // The rate is per hour. With capacity 1000, start amount 400 and rate 300, filling takes 2
        // hours, or 120 minutes; if the timestamp is 1800 seconds old, 30 are taken off and 90
        // remain.
        float minutesToFill = (boat.GetCredCapacity() - boat.GetStartAmount()) / boat.GetCreditGenerationRate() * TIMECONSTANT;
        ScheduleNotification("Notification_ID_CreditsMax", minutesToFill - ((ServerTime.UtcNowTimestamp - boat.GetTimestamp()) / TIMECONSTANT), faction);
    }

    private void ScheduleBuilding(Faction faction)
    {
        foreach (PlayerBuilding building in GetBuildings(faction).Where(static building => building.IsUnderConstruction()))
            ScheduleNotification("Notification_ID_BuildFinished", building.GetConstructionTime() / TIMECONSTANT, faction);
    }

    private void ScheduleUnitsHealed(Faction faction)
    {
        // The longest injury counts, so the notification waits for the last unit: 600 and 1800
        // seconds give 30 minutes. DefaultIfEmpty supplies 0 for an empty roster, where Max would
        // otherwise throw.
        long seconds = PlayerWallet.Get()!.GetCurrentRosterUnits(faction).Select(static unit => unit.GetInjuryDurationRemaining()).DefaultIfEmpty().Max();
        if (seconds > 0)
            ScheduleNotification("Notification_ID_UnitsHealed", seconds / TIMECONSTANT, faction);
    }

    private void ScheduleResources(Faction faction)
    {
        foreach (PlayerBuilding producer in GetBuildings(faction).Where(static building => building.IsProducer() && building.IsCompleted()))
        {
            int rate = producer.GetProductionPerHour();
            // Integer division drops the part hour: 750 units of free space at 200 per hour give 3
            // hours, so 180 minutes. The check for 0 prevents a division by zero.
            int hours = rate == 0 ? 0 : (producer.GetStorageCapacity() - producer.GetUncollectedProduction()) / rate;
            string? id = producer.GetProductionType() switch
            {
                CurrencyType.Gold => "Notification_ID_IntelMax",
                CurrencyType.Oil => "Notification_ID_OilMax",
                CurrencyType.Metal => "Notification_ID_MineralMax",
                _ => null,
            };
            if (id != null)
                ScheduleNotification(id, hours * TIMECONSTANT, faction);
            else
                Log.Info("Untracked resource");
        }
    }

    private void ScheduleNotification(string id, float minutes, Faction faction)
    {
        if (!LocalNotificationDB.TryGet(id, out LocalNotificationData? row))
        {
            Log.Error("Unable to retrieve notification data. Check to ensure notification ID is correct.");
            return;
        }

        // RepeatCount is counted on top of the first copy, so 2 queues three notifications; a
        // disabled row queues none.
        for (int copy = 0; row.IsEnabled && copy <= row.RepeatCount; copy++)
        {
            Notification notification = Describe(row, faction);
            // The offset rises with each copy, so repeats of one row get different IDs.
            notification.m_Id = row.NotificationID + ++m_IDOffset;
            // The sum is in minutes and the delay in seconds: a row delay of 5, an event in 30 and
            // a repeat period of 60 give the second copy 95 minutes, or 5700 seconds.
            notification.m_Delay = (row.ScheduleDelayMin + minutes + (row.RepeatPeriodMin * copy)) * TIMECONSTANT;
            NotificationManager.Instance?.QueueNotification(notification);
        }
    }
}
