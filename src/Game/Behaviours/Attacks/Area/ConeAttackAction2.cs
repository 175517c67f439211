namespace Ironvale.Game;

/// <summary>Hits every enemy in a cone in front of the weapon, like a jet of steam.</summary>
public sealed class ConeAttackAction2 : ShapeAttackAction
{
    /// <summary>The width at the far end.</summary>
    [Authored] private float m_ConeWidth = 4;

    /// <summary>How far the cone reaches beyond the attack's range.</summary>
    [Authored] private float m_ConeRangeOffset = 2;

    private float m_ConeArc = 15;

    private float Length => m_Range + m_ConeRangeOffset;

    public override Vector3 GetExtents() => new(m_ConeWidth, m_ConeWidth, Length);

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_ConeArc = 2 * Util.ATan(m_ConeWidth / 2 / Length);
    }

    protected override void LimitToShape(UnitQuery query, Transform locator)
    {
        query.SetRange(Length / Util.Cos(m_ConeArc / 2), m_Unit);

        // Those at its wall would stand beside a cone that began at the muzzle.
        query.SetCone(m_ConeArc, m_Unit.GetPosition(), locator.Forward);
    }
}
