namespace Ironvale.Game;

/// <summary>
/// A special attack against buildings only, and only those that its effect can take hold of. The unit interrupts its fight with somebody
/// else for one within reach.
/// </summary>
public sealed class EMPAttackAction2 : SpecialAttackAction2
{
    private Unit? m_Building;

    public void TuneAttackCooldown(float seconds) => m_Cooldown = seconds;

    public override bool CanDoAction(Unit? target)
    {
        m_Building = OnCooldown() || HasSquadStruck() ? null : IsSentTo(target) ? (CanStrike(target) ? target : null) : FindBuilding(target);
        return m_Building != null;
    }

    /// <summary>As far as the other weapon, or the unit would always come nearer than that one needs.</summary>
    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_Range = GetTunableHandle().AtkRng;
    }

    protected override void OnBegin()
    {
        m_Target = m_Building ?? m_Target;
        base.OnBegin();
    }

    /// <summary>Otherwise each member would take hold of a building of its own.</summary>
    private bool HasSquadStruck() => UnitManager.Get()!.GetSquad(m_Unit.GetSquad())
        .Exists(mate => mate.GetAction<EMPAttackAction2>() is { } strike && strike != this && (strike.IsActive || strike.OnCooldown()));

    /// <summary>Friends would have to leave a gun that they are felling, and come back to it when the effect ends.</summary>
    private Unit? FindBuilding(Unit? target)
    {
        UnitQuery query = QueryEnemies();
        query.SetBuildings();
        query.SetCanAttack(true);
        query.SetRange(m_Range, m_Unit);
        return query.SortedQuery(m_Unit.GetPosition()).ToArray().Where(CanStrike)
            .MinBy(building => (m_Unit.GetTargeting() is TargetingSO targeting && targeting.IsTargetOfFriends(building), building != target));
    }

    private bool CanStrike(Unit? target) => base.CanDoAction(target) && CanTakeOver(target!);

    /// <summary>On the way to a gun that the player has chosen, the strike is saved for it.</summary>
    private bool IsSentTo(Unit? target) => IsLivingEnemy(target)
        && m_Unit.GetTargeting() is AttackerTargetingSO targeting && targeting.IsLeaderOrderedToAttack() && CanTakeOver(target);

    private bool CanTakeOver(Unit building) => BraskUtil.IsBuilding(building) && IsInTheFight(building)
        && (m_PassiveOnHit.Instance is not { } effect || building.GetProcessor().CanPushProcess(effect)) && !IsLastGoal(building);

    /// <summary>A gun that is switched off, or that can hit nobody of its own side from where it stands, would be of no use.</summary>
    private static bool IsInTheFight(Unit building)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.ValidTarget();
        query.SetTeam(building.GetTeam());
        query.SetRange(building.GetEngageDistance(), building);
        query.SetTargetType(building.GetData().m_TargetType);
        query.AddIgnoreID(building.GetID());
        return !building.IsSwitchedOff() && query.Exists() != null;
    }

    /// <summary>Nobody can attack a building that fights for his own side, so taking over the last one would only delay its fall.</summary>
    private bool IsLastGoal(Unit building)
    {
        UnitQuery query = QueryEnemies();
        query.SetBuildings();
        query.AddIgnoreID(building.GetID());
        return query.Query().TrueForAll(BraskUtil.IsWall);
    }
}
