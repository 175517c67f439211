namespace Ironvale.Game.SM;

/// <summary>Makes a thing at a joint: what somebody pulls out of his pocket, or throws away.</summary>
public sealed class Spawn : BaseTimed
{
    public string m_JointName = "";
    public Template? m_Prefab;
    public bool m_Attached = true;

    /// <summary>It goes when its time is over.</summary>
    public bool m_ManageLifetime;

    /// <summary>It gets the size of the model.</summary>
    public bool m_ScaleFromAnimator;

    private Transform? m_Locator;
    private SceneObject? m_Instance;

    protected override void OnStart(Animator animator, StateInfo stateInfo)
    {
        if (!m_Prefab.Exists())
            return;

        m_Locator ??= Root!.FindDeep(m_JointName) ?? Root!;
        m_Instance = World.Copy(m_Prefab, m_Locator.Position, m_Locator.Rotation);
        if (m_ScaleFromAnimator)
            m_Instance.Transform.LocalScale = animator.Transform.LocalScale;
        if (m_Attached)
            m_Instance.Transform.SetParent(m_Locator);
    }

    protected override void OnEnd(Animator animator, StateInfo stateInfo)
    {
        if (m_ManageLifetime)
            World.Destroy(m_Instance);
    }
}
