using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Battle;

/// <summary>Notes how a battle feels to its player: when something falls, how often squads do, and how long there is nothing to decide.</summary>
internal sealed class FightFeel : Behaviour
{
    private readonly HashSet<int> m_OnField = [];
    private float? m_FirstStar;
    private float? m_HqFalls;
    private int m_Landed;
    private int m_Lost;
    private int m_Played;
    private float m_Waiting;
    private float m_LongestWait;

    public Figures GetFigures() => new(m_FirstStar, m_HqFalls, m_Landed, m_Lost, m_Played, m_LongestWait);

    protected override void AfterFrame()
    {
        if (!BattleTimer.IsBattleStarted() || VictoryConditions.Get() is not { Ending: BattleEnding.None })
            return;
        float now = BattleTimer.Get()!.GetBattleTotalTime();
        if (BattleStats.IsStarObjectiveComplete(0, out _))
            m_FirstStar ??= now;
        if (BattleStats.IsStarObjectiveComplete(BattleStats.StarObjective.HQDestroyed))
            m_HqFalls ??= now;
        if (m_HqFalls == null && ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD) is { IsDoneLoading: true } hud && hud.IsOpen())
            WatchCards(hud);
    }

    private void WatchCards(UnitHUD hud)
    {
        bool canPlay = false;
        for (int i = 0; i < hud.GetPanels().Length; i++)
        {
            APBasePanel? card = hud.GetPanels()[i];
            if (card is UnitSpawningPanel squad)
                CountSquad(i, squad.IsSpawned());
            canPlay |= card?.CanDo() == true && (card as SpellCardPanel)?.GetSpell() is not CommandSpell;
        }

        for (int i = 0; hud.GetCard(i, isSpell: true, isLeaderSpell: true) is { } card; i++)
            canPlay |= card.IsRunning && card.CanDo();
        int played = m_Landed + RecordManager.Instance!.GetReplayData().SpellEvents.Count;
        m_Waiting = (canPlay || played > m_Played) && IsAnyoneDangerous() ? 0 : m_Waiting + Time.Step;
        m_Played = played;
        m_LongestWait = MathF.Max(m_LongestWait, m_Waiting);
    }

    /// <summary>Somebody can hurt the squads, or may still come out of a building to do so. Mines don't count: they are danger only to the careless.</summary>
    private static bool IsAnyoneDangerous()
    {
        Unit[] alive = [.. UnitManager.Get()!.GetUnitList().OfType<Unit>().Where(static unit => unit.Exists() && !unit.GetHealth().IsDead())];
        bool flies = alive.Any(static unit => unit.GetTeam() == Team.Attacker && unit.GetData().m_MoveType == MoveType.Air);
        return alive.Any(unit => unit.GetTeam() == Team.Defender
            && ((unit.GetData().CanAttack() && (flies || unit.GetData().m_TargetType != TargetType.Air))
                || unit.GetAction<LauncherAction>() != null || unit.GetAction<SpawnSingleAction2>() is { IsEmpty: false }));
    }

    private void CountSquad(int slot, bool isOnField)
    {
        if (isOnField && m_OnField.Add(slot))
            m_Landed++;
        else if (!isOnField && m_OnField.Remove(slot))
            m_Lost++;
    }

    /// <param name="FirstStar">Seconds of battle; null if it never came.</param>
    /// <param name="HqFalls">Seconds of battle; null if it stands.</param>
    /// <param name="Landed">Squads, each landing of a card.</param>
    /// <param name="Lost">Squads that were wiped out.</param>
    /// <param name="Played">Squads, spells and flares.</param>
    /// <param name="LongestWait">Seconds without danger, or without a squad or spell to play and a flare that was worth throwing.</param>
    internal sealed record Figures(float? FirstStar, float? HqFalls, int Landed, int Lost, int Played, float LongestWait);
}
