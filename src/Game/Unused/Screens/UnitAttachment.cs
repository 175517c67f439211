namespace Ironvale.Game.UI;

/// <summary>Pins its object to a unit until a time limit ends or the unit dies, and hides it while the unit rides in a vehicle.</summary>
/// <remarks>Unused: without a caller; units have the bars of UnitUIBehaviour.</remarks>
public class UnitAttachment : Behaviour
{
    private Unit? m_Unit;
    private float m_Timer;
    private bool m_Show = true;

    /// <summary>A time limit of 0 means unlimited.</summary>
    public void AttachToUnit(Unit unit, Vector3 offset, float timeLimit, bool scaleFromUnit)
    {
        if (scaleFromUnit)
            Transform.LocalScale = new Vector3(unit.GetData().m_GridSize);
        Transform.Position = unit.GetPosition() + offset;
        Transform.SetParent(unit.GetRootTransform());
        m_Timer = timeLimit;
        m_Unit = unit;
    }

    public void Show(bool show)
    {
        if (show == m_Show)
            return;
        m_Show = show;
        Core.Util.SetVisible(Object, show);
    }

    protected override void EachFrame()
    {
        if (m_Timer > float.Epsilon)
        {
            m_Timer -= Time.Step;
            if (m_Timer <= float.Epsilon)
                World.Destroy(Object);
        }

        if (!m_Unit.Exists())
            return;
        Show(!m_Unit.IsInVehicle());
        Transform.Rotation = m_Unit.GetRotation();
        if (m_Unit.GetHealth().IsDead())
            World.Destroy(Object);
    }
}
