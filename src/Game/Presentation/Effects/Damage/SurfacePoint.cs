namespace Ironvale.Game;

/// <summary>A place on a triangle of a model. It stays on the surface when the model is bent.</summary>
internal readonly record struct SurfacePoint(int A, int B, int C, Vector3 Weights)
{
    public Vector3 On(Mesh mesh) => mesh.Vertices[A] * Weights.X + mesh.Vertices[B] * Weights.Y + mesh.Vertices[C] * Weights.Z;
}
