namespace Ironvale.Game.SM;

/// <summary>Shows or hides everything drawn below a joint.</summary>
/// <remarks>Unused: no animator state has it.</remarks>
public sealed class SetVisible : BaseSingle
{
    public string m_JointName = "";
    public bool m_Visible = true;

    private Transform? m_Joint;

    protected override void OnStart(Animator animator, StateInfo stateInfo)
    {
        m_Joint ??= Root!.FindDeep(m_JointName) ?? Root;
        foreach (Renderer renderer in m_Joint!.Object.GetAllBelow<Renderer>(inactive: true))
            renderer.Enabled = m_Visible;
    }
}
