namespace Ironvale.Game;

/// <summary>A barrage as a talent, whose <c>m_DPS</c> is the damage of a whole salvo.</summary>
public sealed class BarrageSkillAction2 : BarrageBaseAction2
{
    public void TuneBarrageDamage(float damage) => m_DPS = damage;

    public void TuneBarrageRange(float range) => m_Range = range;

    public void TuneAreaAtkRange(float range) => m_Range = range;

    protected override float CalculateDamage() => m_DPS;
}
