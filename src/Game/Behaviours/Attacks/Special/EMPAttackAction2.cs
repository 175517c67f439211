namespace Ironvale.Game;

/// <summary>A special attack against buildings only, and only those that its effect can take hold of.</summary>
public sealed class EMPAttackAction2 : SpecialAttackAction2
{
    public void TuneAttackCooldown(float seconds) => m_Cooldown = seconds;

    public override bool CanDoAction(Unit? target) => base.CanDoAction(target) && BraskUtil.IsBuilding(target!)
        && (m_PassiveOnHit.Instance is not { } effect || target!.GetProcessor().CanPushProcess(effect)) && !IsLastGoal(target!);

    /// <summary>Nobody can attack a building that fights for his own side, so taking over the last one would only delay its fall.</summary>
    private bool IsLastGoal(Unit building)
    {
        UnitQuery query = QueryEnemies();
        query.SetBuildings();
        query.AddIgnoreID(building.GetID());
        return query.Query().TrueForAll(BraskUtil.IsWall);
    }
}
