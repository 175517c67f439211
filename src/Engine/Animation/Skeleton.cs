namespace Ironvale.Engine;

/// <summary>
/// Binds the joints and switches named in an animator's clips to the objects below it. Without a window, a joint is posed only when something
/// reads its transform, such as a shot that starts there.
/// </summary>
internal sealed class Skeleton
{
    private readonly List<Joint> m_Joints = [];
    private readonly List<SkeletonSwitch> m_Switches = [];

    /// <summary>By layer and state; null for a state without a clip.</summary>
    private readonly Binding?[][] m_Bindings;
    private readonly bool[]?[] m_Masks;
    private readonly bool[] m_AreOverlays;

    /// <summary>Posed in each frame, as renderers look at every joint then, and a rectangle derives other values from its position.</summary>
    private readonly List<Joint> m_WatchedJoints;

    /// <summary>The others whose transforms have been accessed since the last pose; at first all.</summary>
    private readonly List<Joint> m_ReadJoints;

    /// <summary>The pose being collected replaces the current one as a whole, because state callbacks may read joints meanwhile.</summary>
    private LayerPose[] m_Layers, m_NextLayers;

    public Skeleton(Transform root, AnimatorAsset asset)
    {
        Joint?[][] joints = [.. asset.Clips.Select(clip => clip.Joints.Select(joint => Bind(Find(root, joint.Name))).ToArray())];
        Binding[] bindings = [.. asset.Clips.Zip(joints, (clip, animated) => new Binding(
            clip,
            FindTracks(clip, animated),
            [.. clip.Switches.Select(change => Bind(Find(root, change.Name), change.RenderersOnly))]))];
        m_Bindings = [.. asset.Layers.Select(layer =>
            layer.States.Select(state => Find(bindings, state.Clip)).ToArray())];
        m_Masks = [.. asset.Layers.Select(layer => Mask(root, layer.Joints))];
        m_AreOverlays = [.. asset.Layers.Select(static layer => layer.IsOverlay)];
        m_Layers = new LayerPose[asset.Layers.Length];
        m_NextLayers = new LayerPose[asset.Layers.Length];
        bool isWatched = Window.IsOpen || m_Joints.Exists(static joint => joint.Transform is RectTransform);
        m_WatchedJoints = isWatched ? m_Joints : [];
        m_ReadJoints = isWatched ? [] : [.. m_Joints];
    }

    /// <summary>Begins a new pose, in which everything rests.</summary>
    public void ResetPose()
    {
        Array.Clear(m_NextLayers);
        foreach (SkeletonSwitch change in m_Switches)
            change.Reset();
    }

    /// <summary>
    /// Until the next pose, whoever reads a joint finds it without the overlays. State callbacks and events decide battles by where a weapon is, and
    /// overlays depend on what is drawn.
    /// </summary>
    public void LiftOverlays()
    {
        bool isCovered = false;
        for (int i = 0; i < m_Layers.Length; i++)
        {
            if (!m_AreOverlays[i] || m_Layers[i].Weight <= 0)
                continue;
            m_Layers[i] = m_Layers[i] with { Weight = 0 };
            isCovered = true;
        }

        if (!isCovered)
            return;
        PostponeRead();
        m_WatchedJoints.ForEach(static joint => joint.Postpone());
    }

    /// <param name="layer">Index of the layer.</param>
    /// <param name="current">Its current state.</param>
    /// <param name="next">The destination of its transition, if one is running.</param>
    /// <param name="blended">How far the transition has got.</param>
    /// <param name="weight">How much of the lower layers it covers.</param>
    public void SetLayer(int layer, StateRun current, StateRun? next, float blended, float weight) => m_NextLayers[layer] =
        new LayerPose(Show(layer, current, 1 - blended), next == null ? default : Show(layer, next, blended), weight, m_Masks[layer]);

    public void Apply()
    {
        (m_Layers, m_NextLayers) = (m_NextLayers, m_Layers);
        PostponeRead();
        m_WatchedJoints.ForEach(static joint => joint.PoseNow());

        foreach (SkeletonSwitch change in m_Switches)
            change.Apply();
    }

    private void PostponeRead()
    {
        m_ReadJoints.ForEach(static joint => joint.Postpone());
        m_ReadJoints.Clear();
    }

    private StatePose Show(int layer, StateRun run, float share)
    {
        if (m_Bindings[layer][run.Index] is not { } binding || share <= 0)
            return default;

        float time = run.Time;
        for (int i = 0; i < binding.Switches.Length; i++)
            binding.Switches[i]?.Wanted = binding.Clip.Switches[i].At(time);

        return new StatePose(binding.Tracks, time / binding.Clip.Length, share);
    }

    private static Transform? Find(Transform root, string name) => name.Length == 0 ? root : root.FindDeep(name);

    // Loops, as the closures for each clip and state of every new soldier add up.
    private static Binding? Find(Binding[] bindings, AnimationClip? clip)
    {
        foreach (Binding binding in bindings)
        {
            if (binding.Clip == clip)
                return binding;
        }

        return null;
    }

    private ClipJoint?[] FindTracks(AnimationClip clip, Joint?[] animated)
    {
        var tracks = new ClipJoint?[m_Joints.Count];
        for (int i = 0; i < tracks.Length; i++)
        {
            int track = Array.IndexOf(animated, m_Joints[i]);
            tracks[i] = track >= 0 ? clip.Joints[track] : null;
        }

        return tracks;
    }

    /// <summary>Turns the rest pose of a joint, on which all clips build.</summary>
    public void Bend(string joint, Quaternion turn) => m_Joints.Find(known => known.Transform.Object.Name == joint)?.Bend(turn);

    /// <summary>
    /// Lets another transform, which nobody draws, move as the clips move a joint, from a rest pose of its own. Whenever it is read, it ignores overlays.
    /// </summary>
    public void Follow(string joint, Transform follower)
    {
        if (m_Joints.FindIndex(known => known.Transform.Object.Name == joint) is >= 0 and var index)
            new Joint(this, index, follower, isDrawn: false).Postpone();
    }

    private Joint? Bind(Transform? transform)
    {
        if (transform == null)
            return null;

        foreach (Joint known in m_Joints)
        {
            if (known.Transform == transform)
                return known;
        }

        m_Joints.Add(new Joint(this, m_Joints.Count, transform));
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

    /// <param name="Tracks">By joint; null for those that the clip leaves alone.</param>
    /// <param name="Switches">In the clip's order; null for those that the model lacks.</param>
    private sealed record Binding(AnimationClip Clip, ClipJoint?[] Tracks, SkeletonSwitch?[] Switches);

    private sealed class Joint(Skeleton skeleton, int index, Transform transform, bool isDrawn = true) : IPendingPose
    {
        private readonly Vector3 m_Position = transform.LocalPosition;
        private readonly Vector3 m_Scale = transform.LocalScale;
        private Quaternion m_Rotation = transform.LocalRotation;

        public Transform Transform => transform;

        public void Bend(Quaternion turn) => m_Rotation = turn * m_Rotation;

        public void Postpone() => transform.Postpone(this);

        public void Apply()
        {
            if (skeleton.m_WatchedJoints.Count <= index || skeleton.m_WatchedJoints[index] != this)
                skeleton.m_ReadJoints.Add(this);
            Pose();
        }

        public void PoseNow()
        {
            transform.Withdraw(this);
            Pose();
        }

        private void Pose()
        {
            JointPose pose = JointPose.Rest;
            for (int i = 0; i < skeleton.m_Layers.Length; i++)
            {
                if (isDrawn || !skeleton.m_AreOverlays[i])
                    pose = skeleton.m_Layers[i].Cover(pose, index);
            }

            transform.LocalPosition = m_Position + pose.Move;
            transform.LocalRotation = m_Rotation * pose.Turn;
            transform.LocalScale = m_Scale * pose.Scale;
        }
    }
}
