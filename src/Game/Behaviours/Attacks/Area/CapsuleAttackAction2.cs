namespace Ironvale.Game;

/// <summary>Hits every enemy along a line straight ahead of the weapon.</summary>
public sealed class CapsuleAttackAction2 : ShapeAttackAction
{
    /// <summary>How far the line reaches beyond the attack's range, where its user stops: it is meant for a whole row.</summary>
    private const float RANGE_OFFSET = 2;

    [Authored] private float m_Radius = 1;

    private float Length => m_Range + RANGE_OFFSET;

    public override Vector3 GetExtents() => new(m_Radius, m_Radius, Length);

    protected override void LimitToShape(UnitQuery query, Transform locator)
    {
        query.SetCapsule(locator.Position, locator.Forward, Length, m_Radius);
        query.SetRange(Length, m_Unit);
    }
}
