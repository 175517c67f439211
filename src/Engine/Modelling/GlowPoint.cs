namespace Ironvale.Engine;

/// <summary>Where shining faces gather: the place of a halo, in the space of the model's rest pose.</summary>
public readonly record struct GlowPoint(Vector3 Position, Vector3 Colour, float Size, int Joint);
