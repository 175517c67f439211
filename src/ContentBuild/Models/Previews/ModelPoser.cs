namespace Ironvale.ContentBuild.Models;

/// <summary>Poses a model at one moment of a clip.</summary>
public static class ModelPoser
{
    /// <param name="place">The model's transform.</param>
    public static Mesh At(Model model, AnimationClip clip, float share, Matrix4x4 place)
    {
        Matrix4x4[] rest = model.RestPoses(), posed = new Matrix4x4[rest.Length], moves = new Matrix4x4[rest.Length];
        for (int i = 0; i < rest.Length; i++)
        {
            ModelJoint joint = model.Joints[i];
            JointPose pose = clip.Joints.FirstOrDefault(j => j.Name == joint.Name)?.At(share) ?? JointPose.Rest;
            posed[i] = Matrix4x4.CreateScale(pose.Scale) * Matrix4x4.CreateFromQuaternion(joint.Rotation * pose.Turn) * Matrix4x4.CreateTranslation(
                joint.Position + pose.Move);
            posed[i] *= joint.Parent < 0 ? place : posed[joint.Parent];
            moves[i] = Matrix4x4.Invert(rest[i], out Matrix4x4 back) ? back * posed[i] : posed[i];
        }

        Mesh mesh = model.Whole;
        var result = new Mesh
        {
            Vertices = [.. mesh.Vertices.Select((v, i) => Vector3.Transform(v, moves[(int)mesh.Uv2[i].X]))],
            Normals = [.. mesh.Normals.Select((n, i) => Vector3.Normalize(Vector3.TransformNormal(n, moves[(int)mesh.Uv2[i].X])))],
            Colors = mesh.Colors,
            Uv = mesh.Uv,
            Uv2 = mesh.Uv2,
        };
        result.SetTriangles(mesh.Triangles());
        result.Upload();
        return result;
    }
}
