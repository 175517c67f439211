namespace Ironvale.Engine;

/// <summary>Controls when particles are emitted.</summary>
public sealed class ParticleEmission
{
    /// <summary>Particles per second.</summary>
    public ParticleValue Rate = 0;

    public ParticleBurst[] Bursts = [];

    /// <summary>Whether particles follow each other, so that they make up one shape.</summary>
    public bool IsStream => Rate.At(0, .5f) > 0;
}
