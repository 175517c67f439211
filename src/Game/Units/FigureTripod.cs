namespace Ironvale.Game;

/// <summary>
/// Stands the legs below a long gun on the ground, however high and wherever it is aimed: turned with it, they would stick out sideways in the air. Who
/// doesn't stand has folded them away.
/// </summary>
internal sealed class FigureTripod
{
    private const string JOINT = "bn_tripod01";

    /// <summary>Part of the way from folded to standing, or back, in a second.</summary>
    private const float SPEED = 5;

    /// <summary>A fraction of their size. Nothing can be scaled to 0.</summary>
    private const float FOLDED = .01f;

    private readonly Transform m_Root, m_Joint;

    /// <summary>Metres from the hinge to the ground at rest, in the model's size.</summary>
    private readonly float m_Length;
    private float m_Share;

    private FigureTripod(Transform root, Transform joint, float length) => (m_Root, m_Joint, m_Length) = (root, joint, length);

    /// <returns>Null if the figure has no such gun.</returns>
    public static FigureTripod? Find(List<SkinnedRenderer> models)
    {
        foreach (SkinnedRenderer model in models)
        {
            for (int i = 0; i < model.Joints.Count; i++)
            {
                if (model.Joints[i].Object.Name == JOINT)
                    return new FigureTripod(model.Transform, model.Joints[i], model.Model!.RestPoses()[i].Translation.Y);
            }
        }

        return null;
    }

    /// <summary>Call it when the gun has been aimed.</summary>
    public void Update(bool stands)
    {
        float step = SPEED * Time.Step;
        m_Share += Math.Clamp((stands ? 1 : 0) - m_Share, -step, step);
        float height = m_Root.ToLocal(m_Joint.Position).Y;
        m_Joint.Rotation = m_Root.Rotation;
        Vector3 gun = m_Joint.Parent?.LossyScale / m_Root.LossyScale ?? Vector3.One;
        m_Joint.LocalScale = Vector3.Max(new Vector3(1, height / m_Length, 1) * m_Share, new Vector3(FOLDED)) / gun;
    }
}
