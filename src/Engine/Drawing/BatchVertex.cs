using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>A vertex drawn by <see cref="Batch"/>.</summary>
/// <param name="Position">On screen: pixels from the lower left corner, with z = 0. Otherwise a world position.</param>
/// <param name="Uv">Texture coordinates.</param>
/// <param name="Color">See <see cref="Engine.Color.Packed"/>.</param>
/// <param name="Uv2">Free for the material's use; usually the position within the element, 0 to 1.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct BatchVertex(Vector3 Position, Vector2 Uv, uint Color, Vector2 Uv2 = default);
