namespace Ironvale.Game;

/// <summary>A stun that makes the unit look switched off.</summary>
public sealed class EMPAction2 : StunAction2
{
    protected override void OnBegin()
    {
        base.OnBegin();
        PowerAction2.ShowUnpowered(m_Unit);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        ShaderAnimationBehaviour.Power(m_Unit.Object);
    }
}
