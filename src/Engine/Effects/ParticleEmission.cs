namespace Ironvale.Engine;

/// <summary>When particles are born.</summary>
public sealed class ParticleEmission
{
    /// <summary>How many a second.</summary>
    public ParticleValue Rate = 0;

    public ParticleBurst[] Bursts = [];
}
