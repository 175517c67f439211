namespace Ironvale.Game.UI;

/// <summary>
/// When a squad has been beaten, the HUD shows and names it, and marks who struck the last blow. Where it fell, a small flag is left, which
/// hides nobody; only the place of a hero is pointed out.
/// </summary>
public sealed partial class UnitHUD
{
    /// <summary>Cells from which on a defence is a large one.</summary>
    private const int LARGE_DEFENCE = 3;

    private Hit? m_LastBlow;
    private FallenMark? m_Triumph;
    private Vector3 m_LastPlace;

    /// <summary>What a squad leaves behind. Heroes leave a flag of their own.</summary>
    [Authored] private Template? m_SquadFlag;
    [Authored] private Template m_FallenMark = null!;
    [Authored] private Template m_TriumphMark = null!;
    [Authored] private LossNotice m_LossNotice = null!;

    private void OnHit(Hit hit)
    {
        if (!hit.deathBlow || hit.taker is not { } lost)
            return;
        if (lost.GetTeam() == Team.Defender)
        {
            Celebrate(lost);
            return;
        }

        m_LastBlow = hit;
        m_LastPlace = lost.GetDrawnPosition();
    }

    /// <summary>Points out a hero, a store or a large defence that the player has just beaten. The headquarters have a show of their own.</summary>
    private void Celebrate(Unit beaten)
    {
        bool isPrize = beaten.GetData() switch
        {
            SoldierData soldier => soldier.IsLeader(),
            BuildingData building => building.IsStorage() || (building.CanAttack() && !building.IsHQ() && building.GetGridDepth() >= LARGE_DEFENCE),
            _ => false,
        };
        if (!isPrize || VictoryConditions.IsDecided())
            return;
        if (m_Triumph.Exists())
            World.Destroy(m_Triumph.Object);
        m_Triumph = World.Copy(m_TriumphMark).Get<FallenMark>()!;
        m_Triumph.Show(beaten.GetDrawnPosition());
    }

    private void OnSquadLost(UnitSpawningPanel card)
    {
        if (VictoryConditions.IsDecided())
            return;
        Announce(card);
        if (m_LastBlow is not { } blow || !card.GetUnits().Exists(unit => unit.Exists() && unit.GetID() == blow.takerID))
            return;
        if (card.GetUnitData()!.IsLeader())
            World.Copy(m_FallenMark).Get<FallenMark>()!.Show(m_LastPlace, card);
        else
            FXManager.Spawn(m_SquadFlag, m_LastPlace, Quaternion.Identity, parent: null, autoLifetime: true, blow.taker);
        if (blow.giver is { } culprit && culprit.GetTeam() == Team.Defender && !culprit.GetHealth().IsDead())
            CulpritOutline.Show(culprit);
    }

    private void Announce(UnitSpawningPanel card)
    {
        // The first battles hide the clock, from which the notice hangs.
        Transform notice = m_LossNotice.Transform, clock = BattleTimer.Get()!.Transform;
        if (TutorialManager.IsInTutorialBattle() && notice.Parent != clock)
            notice.SetParent(clock, keepWorld: false);
        m_LossNotice.Show(card);
    }
}
