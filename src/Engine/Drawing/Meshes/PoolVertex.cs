using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>The GPU vertex layout of pooled meshes.</summary>
/// <param name="Normal">Three signed bytes.</param>
/// <param name="Values">Palette offset of the instance's values.</param>
/// <param name="Joint">Palette offset of the joint's matrix rows.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal readonly record struct PoolVertex(Vector3 Position, Vector2 Uv, uint Normal, uint Color, Vector2 Uv2, ushort Values, ushort Joint);
