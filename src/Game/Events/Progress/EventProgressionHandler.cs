namespace Ironvale.Game;

/// <summary>Adds points to the running tracks as soon as the player earns them. Nothing is sent: the server counts for itself.</summary>
public sealed class EventProgressionHandler : Singleton<EventProgressionHandler>
{
    private static string FactionName => PlayerWallet.Get()!.GetPlayerFaction().ToString();

    public static void HandlePveBattle() => HandleWin(AchievableType.WinBattlePVE);

    public static void HandlePvpBattle() => HandleWin(AchievableType.WinBattlePVP);

    public static void HandleCampaignBattle() => HandleTrigger(AchievableType.CampaignWin, FactionName, "", 1);

    public static void HandleCardUpgrade() => HandleTrigger(AchievableType.UpgradeCard, "", "", 1);

    public static void HandleBuildingUpgrade(PlayerBuilding building) => HandleTrigger(AchievableType.UpgradeOrConstruct, building.GetData().m_Name, "", 1);

    /// <summary>
    /// The server counted the cards when their crate was opened. If its points were requested during the reveal, they include them already, so
    /// they are requested again.
    /// </summary>
    public static void HandleCardCollect(int count)
    {
        HandleTrigger(AchievableType.CardCollectFaction, FactionName, "", count);
        if (EventManager.GetActiveEvents().Any(static row => GetValidProgressionComponents(AchievableType.CardCollectFaction, row.InstanceID).Length > 0))
            EventProgressionManager.Instance!.GetEventProgress(null);
    }

    public static void HandleCardDonation() => HandleTrigger(AchievableType.CardsDonatedFaction, FactionName, "", 1);

    public static void HandleTrigger(AchievableType trigger, string userVar1, string userVar2, long count)
    {
        PlayerProgress player = BraskUtil.GetPlayerProgress();
        foreach (ProgressionComponent track in EventPoints.GetTracks(DBManager.Tables, player, ServerTime.UtcNow, trigger, userVar1, userVar2))
            EventProgressionManager.Instance!.ReportProgressWithForwarding(track, count);
    }

    /// <summary>The tracks of an event on which the player can earn points with this type of action.</summary>
    public static ProgressionComponent[] GetValidProgressionComponents(AchievableType trigger, string eventInstanceID) =>
        EventManager.Instance!.GetEventFromInstanceID(eventInstanceID) is not { } row ? [] :
        [
            .. EventPoints.GetTracks(DBManager.Tables, BraskUtil.GetPlayerProgress(), ServerTime.UtcNow, trigger)
                .Where(track => track.EventID == row.ID),
        ];

    /// <summary>Battles and crates count from the first login on.</summary>
    public void OnLogin()
    {
        Unsubscribe();
        BattleDamageHandler.OnDamage += OnDamage;
        VictoryConditions.OnWon += HandleBattle;
        CargoManager.OnCardsCollected += HandleCardCollect;
    }

    protected override void WhenDisabled() => Unsubscribe();

    private void Unsubscribe()
    {
        BattleDamageHandler.OnDamage -= OnDamage;
        VictoryConditions.OnWon -= HandleBattle;
        CargoManager.OnCardsCollected -= HandleCardCollect;
    }

    private static void HandleBattle(BattleInitData battle)
    {
        if (battle.IsPvp())
            HandlePvpBattle();
        else if (battle.GetPveData()?.m_Type == PveMapType.Campaign)
            HandleCampaignBattle();
        else if (battle.GetPveData()?.m_Type == PveMapType.Challenge)
            HandlePveBattle();
    }

    private static void HandleWin(AchievableType kind)
    {
        HandleTrigger(kind, FactionName, "", 1);
        HandleTrigger(AchievableType.WinBattleAny, FactionName, "", 1);
    }

    private void OnDamage(Hit hit, string giverID, long damage, string damageType)
    {
        // A battle's report leaves before its last spells end.
        if (Modes.Current != GameMode.Battle || !BattleInitData.Get().IsPvp() || VictoryConditions.IsDecided())
            return;
        HandleTrigger(AchievableType.DealDamageWithUnit, giverID, damageType, damage);
        HandleTrigger(AchievableType.DealDamageAnyUnit, "", damageType, damage);
    }
}
