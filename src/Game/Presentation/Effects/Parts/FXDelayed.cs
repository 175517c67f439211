namespace Ironvale.Game;

/// <summary>Does one thing, once, some time after its effect starts.</summary>
public abstract class FXDelayed : FXInterface
{
    /// <summary>Seconds after its own effect starts.</summary>
    public float m_Delay;

    private float m_Timer;

    protected abstract void Act();

    protected override void OnPlay(EngineObject? owner)
    {
        m_Timer = m_Delay;
        Enabled = true;
    }

    protected override void OnStop(bool kill) => Enabled = false;

    protected override void AfterFrame()
    {
        m_Timer -= Time.Step;
        if (m_Timer > 0)
            return;
        Enabled = false;
        Act();
    }
}
