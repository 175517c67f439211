/*
 * Finds a joint by name below the root and switches its object when BaseSingle calls OnStart, at
 * most once for each entry.
 */
namespace Ironvale.Game.SM;

/// <summary>Activates or deactivates a joint's object.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class SetEnabled : BaseSingle
{
    public string m_JointName = "";
    public bool m_SetEnabled = true;

    private Transform? m_Joint;

    protected override void OnStart(Animator animator, StateInfo stateInfo)
    {
        // A found joint is kept; a failed search is repeated at the next entry.
        m_Joint ??= Root!.FindDeep(m_JointName);
        if (m_Joint.Exists())
            m_Joint.Object.Active = m_SetEnabled;
        else
            Log.Error($"{animator.Name}SetEnabledStateBehaviour.SetEnabled() Can't find joint {m_JointName}");
    }
}
