namespace Ironvale.Game;

/// <summary>Lets what has stuck in something tremble about the place where it went in, ever less.</summary>
public sealed class FXQuiver : FXInterface, IFXUpdate
{
    /// <summary>Degrees to each side at first, turns of a circle per second, and the seconds after which a third is left.</summary>
    private const float REACH = 16, PACE = 11, CALM = .14f;

    private double m_Start;

    public void OnUpdate()
    {
        float age = (float)(Time.Now - m_Start);
        Transform.LocalRotation = Maths.AngleAxis(REACH * MathF.Exp(-age / CALM) * MathF.Sin(age * PACE * MathF.Tau), Vector3.UnitX);
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Start = Time.Now;
        OnUpdate();
    }
}
