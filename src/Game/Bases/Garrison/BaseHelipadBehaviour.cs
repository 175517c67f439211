namespace Ironvale.Game;

/// <summary>Shows the flyer on the helipad.</summary>
public sealed class BaseHelipadBehaviour : PostUnitBehaviour
{
    /// <summary>The animator flag that keeps the flyer on the ground.</summary>
    [Authored] private string m_AnimatorState = "";

    public override string GetUnitName() => Posts.AirUnit;

    protected override void UpdateAnimatorState() => PostedUnitAnimator?.SetBool(m_AnimatorState, true);
}
