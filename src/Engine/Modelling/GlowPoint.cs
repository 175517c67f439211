namespace Ironvale.Engine;

/// <summary>The position of a halo over a cluster of emissive faces, in the model's rest pose.</summary>
public readonly record struct GlowPoint(Vector3 Position, Vector3 Colour, float Size, int Joint);
