namespace Ironvale.Game;

/// <summary>Follows its target at an extra distance, unless a flare has marked that target or it needs this unit's healing.</summary>
public sealed class MoveToTargetCowardAction2 : MoveToTargetAction2
{
    private const float EXTRA_DISTANCE = 3;
    private const int FLARE_PRIORITY = -1000000;

    public override float DesiredDistance(Unit target)
    {
        bool isFlared = m_Unit.GetTargeting() is TargetingSO targeting && targeting.GetPriorities().GetPriority(target) <= FLARE_PRIORITY;
        bool isPatient = m_Unit.GetAction<HealAction2>()?.CanTreat(target) == true;
        return base.DesiredDistance(target) + (isFlared || isPatient ? 0 : EXTRA_DISTANCE);
    }
}
