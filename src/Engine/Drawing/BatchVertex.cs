using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>One corner of what a <see cref="Batch"/> draws.</summary>
/// <param name="Position">On screen: pixels from the lower left corner; z is 0 unless it stands in the world.</param>
/// <param name="Uv">Place in the texture.</param>
/// <param name="Color">See <see cref="Engine.Color.Packed"/>.</param>
/// <param name="Uv2">Free for the material: usually the place inside the element, 0 to 1.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct BatchVertex(Vector3 Position, Vector2 Uv, uint Color, Vector2 Uv2 = default);
