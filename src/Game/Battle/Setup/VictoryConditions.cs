using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Decides when the battle ends, and reports the result to the server exactly once.</summary>
public sealed partial class VictoryConditions : LoadingClientBehaviour
{
    /// <summary>Seconds from the fall of the headquarters to the end, unless its death animation ends the battle sooner.</summary>
    public const float MAX_DURATION = 10;

    /// <summary>Beats between two checks for remaining attackers.</summary>
    private const int TIME_SLICE = 4;

    private static VictoryConditions? s_Singleton;

    private float m_HQDestructionTimer = -1;
    private bool m_BattleStarted;
    private int m_TimeSlice;

    static VictoryConditions() => Host.OnReset(static () => OnWon = null);

    /// <summary>Raised after a victory has been reported, unless the player has retreated.</summary>
    public static event Action<BattleInitData>? OnWon;

    public enum Objective
    {
        Building,
        HQ,
        OilStor,
        MetalStor,
        OilProd,
        MetalProd,
        TutMGTurret,
        IntelStor,
        IntelProd,
    }

    public enum BattleResult
    {
        Victory,
        Defeat,
    }

    public BattleEnding Ending { get; private set; }

    private static UnitHUD? Hud => ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD);

    public static VictoryConditions? Get() => Exists() ? s_Singleton : null;

    /// <summary>True from the end of loading until the battle is decided.</summary>
    public static bool IsFighting() => BattleTimer.Get() != null && Get() is { Ending: BattleEnding.None } && !Modes.IsChanging;

    /// <summary>True from the end of the battle on, while its last effects and the winners are still shown.</summary>
    public static bool IsDecided() => Get() is { Ending: not BattleEnding.None };

    public static bool Exists() => s_Singleton.Exists();

    public void Retreat() => EndBattle(BattleEnding.Retreat);

    public void StartHQDeath()
    {
        if (Ending != BattleEnding.None)
            return;
        HideBattleUI(showNotifications: false);
        m_HQDestructionTimer = MAX_DURATION;
    }

    public void EndHQDeath()
    {
        StartHQDeath();
        EndBattle(BattleEnding.HQ);
    }

    public void CheatWin()
    {
        BattleStats.SetStarObjectiveComplete(BattleStats.StarObjective.HQDestroyed);
        BattleStats.SetStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction1);
        BattleStats.SetStarObjectiveComplete(BattleStats.StarObjective.BaseDestruction2);
        EndBattle(BattleEnding.Cheat);
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        BattleStats.Reset();
    }

    protected override void WhenDestroyed()
    {
        if (s_Singleton == this)
            s_Singleton = null;
        BattleStats.Reset();
    }

    protected override void PostLoadUpdate()
    {
        m_BattleStarted |= BattleTimer.IsBattleStarted();
        if (m_BattleStarted && BattleTimer.IsBattleDone())
            EndBattle(BattleEnding.Time);
        UpdateHQTimer();
    }

    /// <summary>By now spells have replaced a wave that fell in this frame.</summary>
    protected override void AfterFrame() => UpdateAttackerCheck();

    private static void HideBattleUI(bool showNotifications)
    {
        Hud?.ShowFinalObjectives();
        Hud?.Close();
        WorldUIManager.Get()?.Object.Active = false;

        // Action points that were on their way to the gauge would go on over the result.
        WorldUINotificationManager.Get()?.RemoveFlights();
        WorldUINotificationManager.Get()?.Object.Active = showNotifications;
    }

    private static bool IsAttackOver()
    {
        if (Hud is not { IsDoneLoading: true } hud || ActionPoints.Get()?.ArePointsComing == true)
            return false;
        APBasePanel?[] panels = hud.GetPanels();
        // The last slot never holds a squad.
        for (int i = 0; i < panels.Length - 1; i++)
        {
            if (panels[i] is UnitSpawningPanel card && (card.InProgress() || card.CanDo()))
                return false;
        }

        UnitQuery attackers = UnitManager.GetQuery();
        attackers.SetTeam(Team.Attacker);
        return attackers.Exists() == null;
    }

    private void UpdateHQTimer()
    {
        if (m_HQDestructionTimer <= 0)
            return;

        // The clock has been hidden with the HUD, but the battle and its replay last until the headquarters is gone.
        if (Ending == BattleEnding.None && BattleTimer.Get() is { IsRunning: false } clock)
            clock.Advance();
        Hud?.ShowFinalObjectives();
        m_HQDestructionTimer -= Time.Step;
        if (m_HQDestructionTimer <= 0)
            EndBattle(BattleEnding.HQ);
    }

    private void UpdateAttackerCheck()
    {
        m_TimeSlice -= Time.Beats;
        if (m_TimeSlice >= 0)
            return;
        m_TimeSlice = TIME_SLICE - 1;
        if (m_BattleStarted && Ending == BattleEnding.None && IsAttackOver())
            EndBattle(BattleEnding.WipeOut);
    }

    private void EndBattle(BattleEnding ending)
    {
        if (Ending != BattleEnding.None)
            return;
        Ending = ending;
        Finish(cheat: ending == BattleEnding.Cheat, retreated: ending == BattleEnding.Retreat);
    }

    private static void Finish(bool cheat, bool retreated)
    {
        HideBattleUI(showNotifications: true);
        UnitManager.Get()!.EnableUpdates(false);
        CountFallenBuildings();
        RecordManager.Instance?.CloseMoves();
        int stars = BattleStats.StarsEarned;
        AudioManager.Instance?.SetGameState(stars < 1 ? AudioManager.GameState.BATTLE_LOST : AudioManager.GameState.BATTLE_WON, false);

        // Only the replay includes the countdown. Frames add up to slightly less than the whole seconds of the clock.
        BattleTimer? clock = BattleTimer.Get();
        BattleInitData.Get().SetBattleTime(clock?.GetBattleTotalTime() ?? 0);
        BattleStats.BattleDuration = TimeSpan.FromSeconds(MathF.Round(clock?.GetFightTime() ?? 0));

        PostResult(BattleInitData.Get(), stars, cheat);
        SpriteLoader.LoadFigures(BattleStats.Result == BattleResult.Victory ? BattleStats.MissedStars == 0 : null, BattleStats.GetKilledUnits());
        if (stars > 0 && !retreated)
            OnWon?.Invoke(BattleInitData.Get());
        BattleDamageHandler.Instance.ClearDamageDealtInfo();

        // The opening battle ends with a skit of its own.
        if (!TutorialManager.InProgress(TutorialKey.BigBattle))
            s_Singleton?.Get<Aftermath>()?.Begin(isWon: stars > 0 && !retreated);
    }

    /// <summary>Those that fell in this frame would report it in their next update.</summary>
    private static void CountFallenBuildings()
    {
        foreach (BuildingUnit? building in UnitManager.Get()!.GetAllBuildings())
        {
            if (building.Exists() && building.GetHealth().IsDead())
                BattleStats.BuildingDestroyed(building.GetID());
        }
    }
}
