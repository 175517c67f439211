namespace Ironvale.Game;

/// <summary>Turns its object around the y axis, so that its z axis points to where the taunter of its unit is drawn.</summary>
public sealed class FXLure : FXInterface, IFXUpdate
{
    private Unit? m_Unit;

    public void OnUpdate()
    {
        if (!m_Unit.Exists() || m_Unit.GetPassive<TauntedPassive2>()?.Taunter is not { } taunter || !taunter.Exists())
            return;
        Vector3 way = taunter.GetDrawnCenter() - m_Unit.GetDrawnCenter();
        if (Util.NormalizeXZ(ref way) > Util.EPSILON)
            Transform.Rotation = Maths.Look(way, Vector3.UnitY);
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Unit = owner as Unit;
        OnUpdate();
    }
}
