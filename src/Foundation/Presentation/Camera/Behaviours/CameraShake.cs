namespace Ironvale.Game;

/// <summary>Shakes the game camera once, some time after its object is enabled or its effect is played.</summary>
public sealed class CameraShake : FXInterface
{
    public ShakeAmount m_Shake;

    /// <summary>Delay in seconds.</summary>
    public float m_StartTime;

    /// <summary>Part of a pooled effect: it starts when the effect plays, not when the object is enabled.</summary>
    public bool m_IsParticle;

    private float m_Timer = -1;

    protected override void OnPlay(EngineObject? owner)
    {
        if (m_IsParticle)
            StartTimer();
    }

    protected override void WhenEnabled()
    {
        if (!m_IsParticle)
            StartTimer();
    }

    protected override void EachFrame()
    {
        if (m_Timer < 0)
            return;
        m_Timer -= Time.Step;
        if (m_Timer < 0)
            TopDownCameraManager.ShakeCamera(m_Shake);
    }

    private void StartTimer() => m_Timer = MathF.Max(m_StartTime, Util.EPSILON);
}
