namespace Ironvale.Engine;

/// <summary>Many particles at once.</summary>
/// <param name="Time">Seconds after the system began.</param>
public readonly record struct ParticleBurst(float Time, int Count);
