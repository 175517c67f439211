namespace Ironvale.Game.SM;

/// <summary>Spawns an object at a joint, such as a held or thrown prop.</summary>
public sealed class Spawn : BaseTimed
{
    public string m_JointName = "";
    public Template? m_Prefab;
    public bool m_Attached = true;

    /// <summary>Destroys the object at the end time.</summary>
    public bool m_ManageLifetime;

    /// <summary>Gives the object the model's scale.</summary>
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
