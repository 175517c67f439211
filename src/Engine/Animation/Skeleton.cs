namespace Ironvale.Engine;

/// <summary>
/// Binds the joints and switches named in an animator's clips to the objects below it. Layers are blended here before any transform is
/// written.
/// </summary>
internal sealed class Skeleton
{
    private readonly List<Joint> m_Joints = [];
    private readonly List<SkeletonSwitch> m_Switches = [];
    private readonly Dictionary<AnimationClip, Binding> m_Bindings = [];
    private readonly bool[]?[] m_Masks;

    public Skeleton(Transform root, AnimatorAsset asset)
    {
        foreach (AnimationClip clip in asset.Clips)
        {
            m_Bindings[clip] = new Binding(
                [.. clip.Joints.Select(joint => Bind(Find(root, joint.Name)))],
                [.. clip.Switches.Select(change => Bind(Find(root, change.Name), change.RenderersOnly))]);
        }

        m_Masks = [.. asset.Layers.Select(layer => Mask(root, layer.Joints))];
    }

    /// <summary>Resets all joints to the rest pose.</summary>
    public void ResetPose()
    {
        foreach (Joint joint in m_Joints)
            joint.ResetPose();

        foreach (SkeletonSwitch change in m_Switches)
            change.Reset();
    }

    /// <summary>Adds a weighted state to the layer being evaluated.</summary>
    public void Collect(StateRun run, float share)
    {
        if (run.Clip is not { } clip || share <= 0)
            return;

        Binding binding = m_Bindings[clip];
        float time = run.Time;
        for (int i = 0; i < binding.Joints.Length; i++)
            binding.Joints[i]?.Collect(clip.Joints[i].At(time / clip.Length), share);

        for (int i = 0; i < binding.Switches.Length; i++)
            binding.Switches[i]?.Wanted = clip.Switches[i].At(time);
    }

    /// <summary>Blends the collected layer over the previous ones.</summary>
    public void BlendLayer(int layer, float weight)
    {
        bool[]? mask = m_Masks[layer];
        for (int i = 0; i < m_Joints.Count; i++)
            m_Joints[i].Cover(mask == null || mask[i] ? weight : 0);
    }

    public void Apply()
    {
        foreach (Joint joint in m_Joints)
            joint.Apply();

        foreach (SkeletonSwitch change in m_Switches)
            change.Apply();
    }

    private static Transform? Find(Transform root, string name) => name.Length == 0 ? root : root.FindDeep(name);

    private Joint? Bind(Transform? transform)
    {
        if (transform == null)
            return null;

        foreach (Joint known in m_Joints)
        {
            if (known.Transform == transform)
                return known;
        }

        m_Joints.Add(new Joint(transform));
        return m_Joints[^1];
    }

    private SkeletonSwitch? Bind(Transform? transform, bool renderersOnly)
    {
        if (transform == null)
            return null;

        SkeletonSwitch? change = m_Switches.Find(known => known.Transform == transform && known.RenderersOnly == renderersOnly);
        if (change == null)
            m_Switches.Add(change = new SkeletonSwitch(transform, renderersOnly));

        return change;
    }

    private bool[]? Mask(Transform root, string[] names)
    {
        if (names.Length == 0)
            return null;

        Transform[] tops = [.. names.Select(name => Find(root, name)).OfType<Transform>()];
        return [.. m_Joints.Select(joint => tops.Any(joint.Transform.IsBelow))];
    }

    private sealed record Binding(Joint?[] Joints, SkeletonSwitch?[] Switches);

    private sealed class Joint(Transform transform)
    {
        private readonly Vector3 m_Position = transform.LocalPosition;
        private readonly Quaternion m_Rotation = transform.LocalRotation;
        private readonly Vector3 m_Scale = transform.LocalScale;
        private JointPose m_Pose;
        private JointPose m_Layer;
        private float m_Shares;

        public Transform Transform => transform;

        public void ResetPose() => m_Pose = JointPose.Rest;

        public void Collect(in JointPose pose, float share)
        {
            m_Shares += share;
            m_Layer = m_Shares == share ? pose : JointPose.Blend(m_Layer, pose, share / m_Shares);
        }

        public void Cover(float weight)
        {
            if (m_Shares > 0 && weight > 0)
                m_Pose = JointPose.Blend(m_Pose, m_Layer, Math.Min(1, m_Shares) * weight);

            m_Shares = 0;
        }

        public void Apply()
        {
            transform.LocalPosition = m_Position + m_Pose.Move;
            transform.LocalRotation = m_Rotation * m_Pose.Turn;
            transform.LocalScale = m_Scale * m_Pose.Scale;
        }
    }
}
