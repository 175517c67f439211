/*
 * Gathers a vertex's channels from a mesh into one value, whose transforms return changed copies
 * and whose Matches decides whether two vertices may be welded.
 */
namespace Ironvale.Game.Core;

/// <summary>All attributes of one vertex.</summary>
public readonly record struct MeshVertex(Vector3 Position, Vector3 Normal, Vector4 Tangent, Color Color, Vector2 Uv, Vector2 Uv2)
{
    private const float TOLERANCE = .0001f;

    /// <summary>Channels that the mesh lacks get neutral values.</summary>
    public static MeshVertex Read(Mesh mesh, int i) => new(
        mesh.Vertices[i],
        i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY,
        mesh.Tangents.ElementAtOrDefault(i),
        i < mesh.Colors.Length ? mesh.Colors[i] : Color.White,
        mesh.Uv.ElementAtOrDefault(i),
        mesh.Uv2.ElementAtOrDefault(i));

    /// <summary>
    /// Scales, then shifts: Uv2 (0.5, 0.5) with (0.25, 0.25, 0.5, 0) becomes (0.625, 0.125).
    /// </summary>
    public MeshVertex InLightmap(Vector4 scaleOffset) =>
        this with { Uv2 = (Uv2 * scaleOffset.AsVector2()) + new Vector2(scaleOffset.Z, scaleOffset.W) };

    /// <summary>
    /// Tangent.W is a sign and not part of the direction, so it is carried over unchanged.
    /// </summary>
    public MeshVertex InWorld(Transform transform) => this with
    {
        Position = transform.ToWorld(Position),
        Normal = transform.DirectionToWorld(Normal),
        Tangent = new Vector4(transform.DirectionToWorld(Tangent.AsVector3()), Tangent.W),
    };

    /// <summary>
    /// All channels have to agree, so a hard edge or a UV seam keeps its separate vertices although
    /// their positions coincide.
    /// </summary>
    public bool Matches(in MeshVertex other) =>
        IsSmall((Position - other.Position).AsVector4()) && IsSmall((Normal - other.Normal).AsVector4()) && IsSmall(Tangent - other.Tangent)
        && IsSmall((Vector4)Color - other.Color) && IsSmall((Uv - other.Uv).AsVector4()) && IsSmall((Uv2 - other.Uv2).AsVector4());

    private static bool IsSmall(Vector4 difference) => Vector4.LessThanAll(Vector4.Abs(difference), new Vector4(TOLERANCE));
}
