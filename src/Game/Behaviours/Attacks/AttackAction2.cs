namespace Ironvale.Game;

/// <summary>A unit's main weapon, with the damage and range of its card.</summary>
public class AttackAction2 : BaseAttackAction2
{
    public override float EngageDistance => m_Range;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        UseCardValues();
    }
}
