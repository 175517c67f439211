namespace Ironvale.Game;

/// <summary>Makes action points come back faster for a while.</summary>
public sealed class APRegenSpell : TimedSpell
{
    /// <summary>A factor on the base rate.</summary>
    public float m_APRegenChange = 2;
    public float m_Duration = 10;

    protected override float Duration => m_Duration;

    public void TuneDuration(float seconds) => m_Duration = seconds;

    protected override bool OnBegin()
    {
        ActionPoints.Get()?.OverrideAPRegen(m_APRegenChange);
        return base.OnBegin();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        ActionPoints.Get()?.StopAPOverride();
    }
}
