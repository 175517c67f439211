namespace Ironvale.Game;

/// <summary>A place on a triangle of a model. It stays on the surface when the model is bent.</summary>
internal readonly record struct SurfacePoint(int A, int B, int C, Vector3 Weights)
{
    public Vector3 On(Mesh mesh) => mesh.Vertices[A] * Weights.X + mesh.Vertices[B] * Weights.Y + mesh.Vertices[C] * Weights.Z;

    /// <summary>Returns the direction in which the triangle faces, or the opposite one.</summary>
    public Vector3 FacingOn(Mesh mesh) =>
        Vector3.Normalize(Vector3.Cross(mesh.Vertices[B] - mesh.Vertices[A], mesh.Vertices[C] - mesh.Vertices[A]));
}
