/*
 * While its animator state runs, it points the joints below the root at the target of the unit's
 * aimer, or at nothing without one, and releases them at the end.
 */
namespace Ironvale.Game.SM;

/// <summary>Lets heads and turrets look at the unit's target.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class EnableJointLookAt : BaseTimed
{
    private JointLookAtBehaviour[] m_Behaviours = [];

    protected override void OnStart(Animator animator, StateInfo stateInfo)
    {
        // Keeps the joints once found; an empty result is searched for again at the next start.
        if (m_Behaviours.Length == 0)
            m_Behaviours = [.. Root!.Object.GetAllBelow<JointLookAtBehaviour>()];
    }

    protected override void OnUpdate(Animator animator, StateInfo stateInfo, float timeSinceStart) =>
        Aim((Unit.Exists() ? Unit.Get<IAimer>() : null)?.GetTarget()?.GetTransform());

    protected override void OnEnd(Animator animator, StateInfo stateInfo) => Aim(null);

    private void Aim(Transform? target)
    {
        foreach (JointLookAtBehaviour behaviour in m_Behaviours)
            behaviour.m_LookAtTarget = target;
    }
}
