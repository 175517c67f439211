namespace Ironvale.Game;

/// <summary>Moves its object through a list of poses, relative to its parent.</summary>
public sealed class SkitMove : Behaviour
{
    [Authored] private SkitKey[] m_Keys = [];

    private float m_Timer;

    protected override void WhenEnabled() => Pose();

    protected override void EachFrame()
    {
        m_Timer += Time.Step;
        Pose();
        Enabled = m_Timer < m_Keys[^1].Time;
    }

    private void Pose()
    {
        Transform.LocalPosition = SkitKey.Sample(m_Keys, m_Timer, static key => key.Position);
        Transform.LocalEuler = SkitKey.Sample(m_Keys, m_Timer, static key => key.Turn);
    }
}
