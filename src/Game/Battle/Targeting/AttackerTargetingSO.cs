namespace Ironvale.Game;

/// <summary>Targeting of the attacking squads: the player's orders come first, then the squad's common target.</summary>
public class AttackerTargetingSO : TargetingSO
{
    private static readonly List<Unit> s_Squad = [];

    /// <summary>Bonus by <see cref="BuildingRole"/>.</summary>
    [Authored] private float[] m_BuildingRoleWeights = [];

    /// <summary>Bonus for those nearby who attack the squad or its friends.</summary>
    [Authored] private float m_SelfDefenceWeight;

    public bool m_StructuresOnly;

    private Unit? m_ForcedTarget;
    private bool m_TargetLocked;

    public void SetForcedTarget(Unit? target) => m_ForcedTarget = target;

    public void SetTargetLocked(bool locked) => m_TargetLocked = locked;

    public override bool CanTarget(Unit unit) => base.CanTarget(unit) && (!m_StructuresOnly || BraskUtil.IsBuilding(unit));

    public override float CalculateTargetPriority(Unit unit) => base.CalculateTargetPriority(unit) - (unit.GetData() is BuildingData building
        ? WeightAt(m_BuildingRoleWeights, (int)building.m_Role)
        : Endangers(unit) && (unit == GetTarget() || IsNearby(unit)) && !IsBusyWithDanger() ? m_SelfDefenceWeight : 0);

    public override Unit? QuickTarget() => TargetCommanderPing() ?? (m_TargetLocked ? IfValid(GetTarget()) : null) ?? SelectSquadTarget();

    public Unit? TargetCommanderPing() => IfValid(m_ForcedTarget) is { } ping && CanPathTo(ping) && !IsBlackListed(ping) ? ping : null;

    /// <summary>
    /// The oldest member of a squad scans for itself; the others follow, and drop orders of their own. Those would be out of date when it falls.
    /// </summary>
    public Unit? SelectSquadTarget()
    {
        FindSquad();
        if (s_Squad.Count == 0 || s_Squad[0] == m_Unit)
            return null;
        foreach (Unit mate in s_Squad)
        {
            if (mate == m_Unit || IfValid(mate.GetTarget()) is not { } target)
                continue;
            GetPriorities().ClearAllTargetPriorities(PriorityTarget.Weight.Flare);
            return target;
        }

        return null;
    }

    /// <summary>The others drop their own order when they follow the leader.</summary>
    public bool IsLeaderOrderedToAttack()
    {
        FindSquad();
        return s_Squad is [var leader, ..] && leader.GetTarget() is { } target && leader.GetTargeting()?.GetPriorities().GetPriority(target) < 0;
    }

    /// <summary>Whether a member without a disguise has a target.</summary>
    public bool IsSquadFighting()
    {
        FindSquad();
        return s_Squad.Exists(static member => BraskUtil.IsValidTarget(member) && member.GetTarget() != null);
    }

    /// <summary>Squads who are only breaking a building help their friends, too.</summary>
    private bool Endangers(Unit enemy) => enemy.GetTarget() is { } victim
        && (victim == m_Unit
            || (victim.GetSquad() != Unit.NO_SQUAD && victim.GetSquad() == m_Unit.GetSquad())
            || (victim.GetTeam() == m_Unit.GetTeam() && IfValid(GetTarget()) is { } target && (target == enemy || BraskUtil.IsBuilding(target))));

    /// <summary>A gun does more harm than guards, and barracks replace theirs as long as they stand. Other crews come out only once.</summary>
    private bool IsBusyWithDanger() => IfValid(GetTarget()) is { } target && BraskUtil.IsBuilding(target)
        && (target.GetData().CanAttack() || target.GetAction<LauncherAction>() != null);

    /// <summary>The oldest member comes first. Those who are on their way to a place don't lead those who fight on.</summary>
    private void FindSquad()
    {
        UnitManager.Get()!.GetSquad(m_Unit.GetSquad(), s_Squad);
        bool isSentAway = GoToAction2.IsGoing(m_Unit);
        for (int i = s_Squad.Count - 1; i >= 0; i--)
        {
            if (GoToAction2.IsGoing(s_Squad[i]) != isSentAway)
                s_Squad.RemoveAt(i);
        }

        // Ids count down. A summoned member may hold an earlier slot than its summoner, who has the orders.
        s_Squad.Sort(static (a, b) => b.GetID().CompareTo(a.GetID()));
    }

    private static Unit? IfValid(Unit? target) => target.Exists() && BraskUtil.IsValidTarget(target) ? target : null;
}
