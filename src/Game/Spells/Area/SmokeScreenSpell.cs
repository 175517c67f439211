namespace Ironvale.Game;

/// <summary>Signal smoke; it does nothing to units.</summary>
public sealed class SmokeScreenSpell : TimedSpell
{
    public float m_Duration = 5;
    public float m_Radius = 5;

    protected override float Duration => m_Duration;

    public override Vector2 GetExtents() => new(m_Radius);
}
