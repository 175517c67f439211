namespace Ironvale.Game;

/// <summary>Shows its object for a fixed time after the effect starts.</summary>
public sealed class FXEnable : FXInterface
{
    public float m_Duration = 0.5f;

    /// <summary>Whether it stays for its whole time if the effect is stopped before.</summary>
    public bool m_Outlasts;

    private float m_Timer = -1;

    /// <summary>Its time only runs while it can be seen.</summary>
    public override bool KeepAlive() => m_Timer > 0 && Object.ActiveInTree;

    protected override void OnPlay(EngineObject? owner)
    {
        Object.Active = true;
        m_Timer = m_Duration;
    }

    protected override void OnStop(bool kill)
    {
        if (m_Outlasts && !kill)
            return;
        Object.Active = false;
        m_Timer = -1;
    }

    protected override void EachFrame()
    {
        m_Timer -= Time.Step;
        if (m_Timer < 0)
            Object.Active = false;
    }
}
