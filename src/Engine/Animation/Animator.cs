namespace Ironvale.Engine;

/// <summary>
/// Animates the joints below its object with the state machine of its asset. Enabling it restarts every layer in its default state;
/// parameters keep their values.
/// </summary>
public sealed class Animator : Behaviour
{
    public AnimatorAsset? Asset;
    public float Speed = 1;

    /// <summary>Factor at which loops without events are seen to play. Unlike the speed, it doesn't delay any state.</summary>
    public float Pace = 1;

    /// <summary>Fraction of a loop by which its poses are ahead, so that those who start together don't move in step.</summary>
    public float Phase;

    /// <summary>Uses unscaled time, so it keeps playing while the game is slowed down or paused.</summary>
    public bool RealTime;

    private AnimatorParameters? m_Values;
    private AnimatorLayerRun[] m_Layers = [];
    private Skeleton? m_Skeleton;

    public IReadOnlyList<AnimatorParameter> Parameters => Asset?.Parameters ?? [];

    public IReadOnlyList<AnimatorLayer> Layers => Asset?.Layers ?? [];

    public IReadOnlyList<AnimationClip> Clips => Asset?.Clips ?? [];

    private AnimatorParameters Values => m_Values ??= new AnimatorParameters(Asset?.Parameters ?? []);

    /// <summary>Sets a trigger, which stays set until a transition consumes it. Unknown names are ignored.</summary>
    public void Set(NameHash trigger) => Values.Set(trigger, AnimatorParameterKind.Trigger, 1);

    public void Reset(NameHash trigger) => Values.Set(trigger, AnimatorParameterKind.Trigger, 0);

    /// <summary>Whether a trigger is set and no transition has consumed it yet.</summary>
    public bool IsSet(NameHash trigger) => Values.Get(trigger) != 0;

    public bool HasParameter(NameHash parameter)
    {
        foreach (AnimatorParameter known in Asset?.Parameters ?? [])
        {
            if (known.Hash == parameter.Value)
                return true;
        }

        return false;
    }

    public void SetBool(NameHash parameter, bool value) => Values.Set(parameter, AnimatorParameterKind.Bool, value ? 1 : 0);

    public void SetInt(NameHash parameter, int value) => Values.Set(parameter, AnimatorParameterKind.Int, value);

    /// <summary>Returns the index of the named layer, or -1.</summary>
    public int Layer(string name) => Asset == null ? -1 : Array.FindIndex(Asset.Layers, layer => layer.Name == name);

    public void SetWeight(int layer, float weight) => Run(layer)?.Weight = Maths.Clamp01(weight);

    public StateInfo Current(int layer = 0) => Run(layer)?.Current ?? default;

    /// <summary>The destination of the current transition; its hash is 0 if no transition is running.</summary>
    public StateInfo Next(int layer = 0) => Run(layer)?.Next ?? default;

    /// <summary>Name id of the state that the layer is in or transitioning to.</summary>
    public int Heading(int layer = 0) => Run(layer)?.Heading ?? 0;

    public bool HasState(NameHash state, int layer = 0) => Run(layer)?.Find(state) >= 0;

    /// <summary>Jumps to a state without a transition on the next update.</summary>
    public void Play(NameHash state, int layer = 0) => Run(layer)?.Play(state);

    /// <summary>Turns the rest pose of a joint, on which all clips build, so that two who do the same look different.</summary>
    public void Bend(string joint, Quaternion turn)
    {
        Build();
        m_Skeleton?.Bend(joint, turn);
    }

    /// <inheritdoc cref="Skeleton.Follow"/>
    public void Follow(string joint, Transform follower)
    {
        Build();
        m_Skeleton?.Follow(joint, follower);
    }

    /// <summary>Restarts every layer in its default state.</summary>
    public void Rewind()
    {
        foreach (AnimatorLayerRun layer in m_Layers)
            layer.Rewind();
    }

    /// <summary>Advances manually, including transitions, callbacks, events and the pose.</summary>
    public void Advance(float seconds)
    {
        Build();
        if (m_Skeleton == null)
            return;

        m_Skeleton.ResetPose();
        m_Skeleton.LiftOverlays();
        bool wasRunning = IsRunning;
        for (int i = 0; i < m_Layers.Length && IsRunning == wasRunning; i++)
            m_Layers[i].Advance(seconds * Speed, m_Skeleton);

        m_Skeleton.Apply();
    }

    protected internal override void WhenEnabled()
    {
        Build();
        foreach (AnimatorLayerRun layer in m_Layers)
            layer.WhenEnabled();

        Animators.Add(this);
    }

    protected internal override void WhenDisabled()
    {
        Animators.Remove(this);
        foreach (AnimatorLayerRun layer in m_Layers)
            layer.WhenDisabled();
    }

    private AnimatorLayerRun? Run(int layer)
    {
        Build();
        return layer >= 0 && layer < m_Layers.Length ? m_Layers[layer] : null;
    }

    private void Build()
    {
        if (m_Skeleton != null || Asset == null)
            return;

        m_Skeleton = new Skeleton(Transform, Asset);
        m_Layers = new AnimatorLayerRun[Asset.Layers.Length];
        for (int i = 0; i < m_Layers.Length; i++)
            m_Layers[i] = new AnimatorLayerRun(this, Values, Asset.Layers[i], i);
    }
}
