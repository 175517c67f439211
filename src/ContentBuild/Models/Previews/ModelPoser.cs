using Ironvale.ContentBuild.Models.Cast;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Models;

/// <summary>Poses a model at one moment of a clip.</summary>
public static class ModelPoser
{
    /// <summary>Poses somebody in a battle, who looks to the viewer, or to the target and only glances back.</summary>
    /// <param name="heading">Radians from north to where the figure goes or strikes.</param>
    public static Mesh InBattle(Model model, AnimationClip clip, float share, float heading, bool fights)
    {
        float fromView = MathF.IEEERemainder(heading - ViewerPose.Away, MathF.Tau);
        bool showsRight = fromView > ViewerPose.RIGHT;
        float reveal = ViewerPose.GetReveal(fromView, fights ? ViewerPose.REVEALED_FIGHTING : ViewerPose.REVEALED);
        float turn = showsRight ? reveal : -reveal, twist = turn * ViewerPose.TWIST, body = heading + turn, chest = body + twist;
        float head = chest + ViewerPose.GetNeckTurn(chest, showsRight, fights ? ViewerPose.ASIDE_FIGHTING : ViewerPose.ASIDE);
        return At(model, clip, share, Matrix4x4.CreateRotationY(body), (joint, own) => joint switch
        {
            Bones.BODY => Quaternion.CreateFromAxisAngle(Vector3.UnitY, twist) * own,
            Bones.HEAD => ViewerPose.TurnHead(own, chest, head),
            _ => own,
        });
    }

    /// <param name="place">The model's transform.</param>
    /// <param name="turn">Receives joints and the rotations that the clip gives them, and returns those to use, all in world space.</param>
    public static Mesh At(Model model, AnimationClip clip, float share, Matrix4x4 place, Func<string, Quaternion, Quaternion>? turn = null)
    {
        Matrix4x4[] rest = model.RestPoses(), posed = new Matrix4x4[rest.Length], moves = new Matrix4x4[rest.Length];
        for (int i = 0; i < rest.Length; i++)
        {
            ModelJoint joint = model.Joints[i];
            JointPose pose = clip.Joints.FirstOrDefault(j => j.Name == joint.Name)?.At(share) ?? JointPose.Rest;
            posed[i] = Matrix4x4.CreateScale(pose.Scale) * Matrix4x4.CreateFromQuaternion(joint.Rotation * pose.Turn) * Matrix4x4.CreateTranslation(
                joint.Position + pose.Move);
            posed[i] *= joint.Parent < 0 ? place : posed[joint.Parent];
            if (turn != null && Matrix4x4.Decompose(posed[i], out Vector3 scale, out Quaternion own, out Vector3 pivot))
                posed[i] = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(turn(joint.Name, own)) * Matrix4x4.CreateTranslation(pivot);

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
