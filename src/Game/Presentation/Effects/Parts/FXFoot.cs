namespace Ironvale.Game;

/// <summary>
/// Keeps its object at the feet of the unit that owns the effect, where the unit is drawn. It shows only as long as the unit lives and stands on the
/// ground of a spell.
/// </summary>
public sealed class FXFoot : FXInterface, IFXUpdate
{
    private List<ParticleRenderer> m_Marks = [];
    private Unit? m_Unit;
    private bool m_IsShown = true;

    public override void OnInitialize() => m_Marks = Object.GetAllBelow<ParticleRenderer>(inactive: true);

    public void OnUpdate()
    {
        if (!m_Unit.Exists())
            return;
        Transform.Position = m_Unit.GetRootPosition() + m_Unit.GetDrawShift();
        bool isReached = !m_Unit.GetHealth().IsDead() && FXGround.FindPlace(m_Unit) != null;
        if (isReached == m_IsShown)
            return;
        m_IsShown = isReached;
        foreach (ParticleRenderer mark in m_Marks)
            mark.Enabled = isReached;
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Unit = owner as Unit;
        OnUpdate();
    }
}
