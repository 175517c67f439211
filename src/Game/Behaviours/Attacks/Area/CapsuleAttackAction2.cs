namespace Ironvale.Game;

/// <summary>Hits every enemy along a line straight ahead of the weapon.</summary>
public sealed class CapsuleAttackAction2 : ShapeAttackAction
{
    [Authored] private float m_Radius = 1;

    public override Vector3 GetExtents() => new(m_Radius, m_Radius, m_Range);

    protected override void LimitToShape(UnitQuery query, Transform locator)
    {
        query.SetCapsule(locator.Position, locator.Forward, m_Range, m_Radius);
        query.SetRange(m_Range, m_Unit);
    }
}
