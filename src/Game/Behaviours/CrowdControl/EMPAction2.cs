namespace Ironvale.Game;

/// <summary>A stun that makes the unit look switched off.</summary>
public sealed class EMPAction2 : StunAction2
{
    private const float KEEP_PULSE = -1;

    /// <summary>A little darker, in its own colours: the edges of dark models have to stay readable.</summary>
    private static readonly Color s_Dimmed = new(0.84f, 0.86f, 0.88f);
    private static readonly Color s_DarkRed = new(0.5f, 0.01f, 0);

    /// <summary>Dims a unit and turns its lights dark red.</summary>
    public static void ShowUnpowered(Unit unit) =>
        ShaderAnimationBehaviour.UnPower(unit.Object, s_Dimmed, s_DarkRed, overrideAlpha: false, KEEP_PULSE);

    protected override void OnBegin()
    {
        // Before its sign appears, which keeps its colours
        ShowUnpowered(m_Unit);
        base.OnBegin();
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        ShaderAnimationBehaviour.Power(m_Unit.Object);
    }
}
