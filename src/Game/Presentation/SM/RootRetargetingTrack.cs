namespace Ironvale.Game.SM;

/// <summary>Slides a model towards the enemy it attacks; it returns to its unit when the state is left.</summary>
public sealed class RootRetargetingTrack : UnitTrack
{
    public enum RootRetargetState
    {
        ToTarget,
        ToRoot,
    }

    /// <summary>Seconds.</summary>
    private const float RETURN = 0.25f;

    public RootRetargetState m_Type;

    /// <summary>How far the clip itself moves the model.</summary>
    public Vector3 m_TranslationFromAnimation;

    private RootRetargetingBehaviour m_Behaviour = null!;

    protected override void OnInit()
    {
        base.OnInit();
        SceneObject model = GetAnimator().Object;
        m_Behaviour = model.Get<RootRetargetingBehaviour>() ?? model.Add<RootRetargetingBehaviour>();
    }

    protected override void OnStart()
    {
        if (m_Type == RootRetargetState.ToRoot)
            Return(GetDuration());
        else if (m_Unit!.Get<IAimer>()?.GetTarget() is { } target)
            m_Behaviour.SetUp(target.GetTransform(), target.GetExtents().X, m_TranslationFromAnimation, GetDuration());
    }

    protected override void OnStateExit() => Return(RETURN);

    private void Return(float duration) => m_Behaviour.SetUp(m_Behaviour.Transform.Parent, 0, Vector3.Zero, duration);
}
