namespace Ironvale.Game;

/// <summary>Makes its object, such as the smoke of a building, smaller while many attack the effect's owner.</summary>
public sealed class FXBesieged : FXInterface, IFXUpdate
{
    /// <summary>How much of its size is lost, and the fraction of the remaining way that is covered in 1/30 s.</summary>
    private const float LOSS = .4f, SPEED = .06f;

    private Unit? m_Owner;
    private float m_Pressure;

    public void OnUpdate()
    {
        float pressure = m_Owner.Exists() && !m_Owner.GetHealth().IsDead() ? WallSpace.PressureOn(m_Owner) : 0;
        m_Pressure += (pressure - m_Pressure) * Time.Ease(SPEED);
        Transform.LocalScale = new Vector3(1 - LOSS * m_Pressure);
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Owner = owner as Unit;
        m_Pressure = m_Owner.Exists() ? WallSpace.PressureOn(m_Owner) : 0;
        OnUpdate();
    }
}
