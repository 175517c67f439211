namespace Ironvale.Engine;

/// <summary>An animation state machine: states, transitions and the parameters that drive them.</summary>
public sealed class AnimatorAsset : EngineObject
{
    public AnimatorParameter[] Parameters { get; init; } = [];

    public AnimatorLayer[] Layers { get; init; } = [];

    /// <summary>The distinct clips, in state order.</summary>
    public AnimationClip[] Clips => m_Clips ??=
        [.. Layers.SelectMany(layer => layer.States).Select(state => state.Clip).OfType<AnimationClip>().Distinct()];

    private AnimationClip[]? m_Clips;
}
