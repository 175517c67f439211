namespace Ironvale.Engine;

/// <summary>What a kind of model can do: its states, the ways between them and the parameters that open them.</summary>
public sealed class AnimatorAsset : EngineObject
{
    public AnimatorParameter[] Parameters { get; init; } = [];

    public AnimatorLayer[] Layers { get; init; } = [];

    /// <summary>All clips, each once, in the order of the states.</summary>
    public AnimationClip[] Clips => m_Clips ??=
        [.. Layers.SelectMany(layer => layer.States).Select(state => state.Clip).OfType<AnimationClip>().Distinct()];

    private AnimationClip[]? m_Clips;
}
