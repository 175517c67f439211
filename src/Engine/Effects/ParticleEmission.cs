namespace Ironvale.Engine;

/// <summary>Controls when particles are emitted.</summary>
public sealed class ParticleEmission
{
    /// <summary>Particles per second.</summary>
    public ParticleValue Rate = 0;

    public ParticleBurst[] Bursts = [];
}
