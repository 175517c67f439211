namespace Ironvale.Game;

/// <summary>Follows a friend more closely than healing needs, to be at hand when somebody is hurt.</summary>
public sealed class MoveToTargetCowardAction2 : MoveToTargetAction2
{
    private const float FOLLOWED_CLOSER = 2;

    public override float DesiredDistance(Unit target) =>
        base.DesiredDistance(target) - (m_Unit.GetAction<HealAction2>()?.CanTreat(target) == true ? 0 : FOLLOWED_CLOSER);
}
