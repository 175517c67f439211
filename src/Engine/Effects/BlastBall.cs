namespace Ironvale.Engine;

/// <summary>One of the balls that the fire of <see cref="BlastPaint"/> consists of.</summary>
/// <param name="Middle">The viewer is at positive z.</param>
internal readonly record struct BlastBall(Vector3 Middle, float Radius, float Heat);
