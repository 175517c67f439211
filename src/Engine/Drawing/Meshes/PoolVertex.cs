using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>One corner of a mesh as the graphics card reads it.</summary>
/// <param name="Normal">Three signed bytes.</param>
/// <param name="Values">Where the values of its thing begin in the palette.</param>
/// <param name="Joint">Where the rows of its joint begin there.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal readonly record struct PoolVertex(Vector3 Position, Vector2 Uv, uint Normal, uint Color, Vector2 Uv2, ushort Values, ushort Joint);
