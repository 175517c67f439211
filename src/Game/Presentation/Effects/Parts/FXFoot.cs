namespace Ironvale.Game;

/// <summary>Keeps its object at the feet of the unit that owns the effect, where the unit is drawn.</summary>
public sealed class FXFoot : FXInterface, IFXUpdate
{
    private Unit? m_Unit;

    public void OnUpdate()
    {
        if (m_Unit.Exists())
            Transform.Position = m_Unit.GetRootPosition() + m_Unit.GetDrawShift();
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Unit = owner as Unit;
        OnUpdate();
    }
}
