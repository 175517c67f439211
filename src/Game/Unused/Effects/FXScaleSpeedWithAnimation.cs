namespace Ironvale.Game;

/// <summary>Runs an effect's particles at the attack animation speed of the unit that owns it.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class FXScaleSpeedWithAnimation : FXInterface
{
    private List<ParticleSystem> m_ParticleSystems = [];

    public override void OnInitialize() => m_ParticleSystems = Object.GetAllBelow<ParticleSystem>();

    protected override void OnPlay(EngineObject? owner)
    {
        float speed = owner is Unit unit ? unit.GetSpeedScale().GetAttackAnimationSpeed() : 1;
        foreach (ParticleSystem particles in m_ParticleSystems)
            particles.SimulationSpeed = speed;
    }
}
