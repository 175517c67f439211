namespace Ironvale.Game;

/// <summary>
/// One leg of somebody who stands. The boot stays flat on the ground, whatever the hips do, and the knee bends between them. Legs have no ankles, so
/// it is the lower leg that is placed; the upper one hides the joint, as it is thick and short.
/// </summary>
internal sealed class FigureLeg
{
    /// <summary>The part of the way of the hips that the knee follows.</summary>
    private const float KNEE = .4f;

    /// <summary>Fraction of the distance between the boots at rest.</summary>
    private const float STANCE = .9f;

    private readonly Transform m_Root, m_Thigh, m_Shin;
    private readonly Quaternion m_Splay;

    /// <summary>At rest, from the figure's foot.</summary>
    private readonly Vector3 m_Hip, m_Knee, m_Sole;

    private FigureLeg(SkinnedRenderer model, Matrix4x4[] rest, (int Thigh, int Shin) joints, Quaternion splay)
    {
        m_Root = model.Transform;
        (m_Thigh, m_Shin) = (model.Joints[joints.Thigh], model.Joints[joints.Shin]);
        m_Splay = splay;
        m_Hip = rest[joints.Thigh].Translation;
        m_Knee = m_Hip + Vector3.Transform(rest[joints.Shin].Translation - m_Hip, splay);
        m_Sole = (m_Knee * 2 - m_Hip) with { Y = 0 };
    }

    /// <summary>The joint that carries it.</summary>
    public Transform? Hips => m_Thigh.Parent;

    /// <summary>Metres by which the hip is lower than at rest, in the model's size.</summary>
    public float Bend => m_Hip.Y - m_Root.ToLocal(m_Thigh.Position).Y;

    /// <param name="splay">By how much its toes turn outwards.</param>
    /// <returns>Null if the model has no such leg.</returns>
    public static FigureLeg? Find(SkinnedRenderer model, string thigh, string shin, Quaternion splay)
    {
        (int Thigh, int Shin) joints = (Find(model, thigh), Find(model, shin));
        return joints is { Thigh: >= 0, Shin: >= 0 } ? new FigureLeg(model, model.Model!.RestPoses(), joints, splay) : null;
    }

    /// <param name="slide">Metres from its usual place to where the boot is, in the model's space.</param>
    /// <param name="beside">Where, from the middle, the boot stands whose place at rest is at +x, as a fraction of its distance there.</param>
    /// <param name="share">How much of the clip's pose is replaced.</param>
    public void Plant(Vector3 slide, Vector3 beside, float share)
    {
        slide += beside * (m_Sole.X * STANCE) - m_Sole;
        Vector3 hip = m_Root.ToLocal(m_Thigh.Position), sole = m_Sole + slide;
        Vector3 knee = m_Knee + slide + (hip - m_Hip - slide) * KNEE;
        Quaternion root = m_Root.Rotation, thigh = Arc(m_Knee - m_Hip, knee - hip) * m_Splay, shin = Arc(m_Knee - m_Sole, knee - sole) * m_Splay;

        // A leg that leans reaches less far down.
        knee.Y = m_Knee.Y * Vector3.Transform(Vector3.UnitY, shin).Y;
        Vector3 place = Vector3.Lerp(m_Shin.Position, m_Root.ToWorld(knee), share);
        shin = Quaternion.Slerp(m_Shin.Rotation, root * shin, share);
        m_Thigh.Rotation = Quaternion.Slerp(m_Thigh.Rotation, root * thigh, share);
        m_Shin.Position = place;
        m_Shin.Rotation = shin;
    }

    /// <summary>Returns a way in the model's space that is drawn as the given one.</summary>
    /// <param name="turn">By how many radians the model is drawn turned to the right.</param>
    public Vector3 ToModel(Vector3 way, float turn) =>
        m_Root.DirectionToLocal(Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitY, -turn)));

    private static int Find(SkinnedRenderer model, string name)
    {
        for (int i = 0; i < model.Joints.Count; i++)
        {
            if (model.Joints[i].Object.Name == name)
                return i;
        }

        return -1;
    }

    /// <summary>Returns the shortest turn from one direction to another, which is less than a half one.</summary>
    private static Quaternion Arc(Vector3 from, Vector3 to) =>
        Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), from.Length() * to.Length() + Vector3.Dot(from, to)));
}
