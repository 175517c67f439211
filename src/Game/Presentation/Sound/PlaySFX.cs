namespace Ironvale.Game.Core;

/// <summary>The sound of an effect, or of an object as long as it is there.</summary>
public sealed class PlaySFX : FXInterface
{
    /// <summary>The sound group.</summary>
    [Sound] public string m_AudioEventId = "";

    /// <summary>Seconds; below 0 leaves the group's own.</summary>
    public float m_FadeInTime;

    /// <summary>Seconds before it is heard.</summary>
    public float m_Delay;

    /// <summary>Comes from its object and follows it.</summary>
    public bool m_Is3DSound = true;

    /// <summary>Ends with the effect.</summary>
    public bool m_StopOnDisable;

    /// <summary>Lasts as long as the object is switched on.</summary>
    public bool m_UseObjectLifecycle;

    /// <summary>Sounds again although it still does.</summary>
    public bool m_RestartOnEnable;

    private Voice m_PlaySoundResult;
    private float m_Timer;

    protected override void OnPlay(EngineObject? owner)
    {
        m_Timer = m_Delay;
        if (m_Delay <= 0)
            StartSound();
    }

    protected override void OnStop(bool kill)
    {
        if (m_StopOnDisable || m_UseObjectLifecycle)
            StopSound();
    }

    protected override void WhenEnabled()
    {
        if (m_UseObjectLifecycle)
            OnPlay(null);
    }

    protected override void WhenDisabled()
    {
        if (m_UseObjectLifecycle)
            StopSound();
    }

    protected override void EachFrame()
    {
        if (m_Timer <= 0)
            return;
        m_Timer -= Time.Step;
        if (m_Timer <= 0)
            StartSound();
    }

    /// <summary>What sounds once is heard to its end.</summary>
    protected override void WhenDestroyed()
    {
        if (m_StopOnDisable || m_UseObjectLifecycle || (m_Is3DSound && m_PlaySoundResult.Loops))
            StopSound();
    }

    private void StartSound()
    {
        if (m_PlaySoundResult.Playing && !m_RestartOnEnable)
            return;
        if (AudioManager.Instance is { } audio)
            m_PlaySoundResult = m_Is3DSound ? audio.PlaySoundAtTransform(Transform, m_AudioEventId, m_FadeInTime) : audio.PlaySound(m_AudioEventId, m_FadeInTime);
    }

    private void StopSound()
    {
        m_Timer = 0;
        if (m_PlaySoundResult.Exists && !Host.Quitting)
            AudioManager.Instance?.StopSound(m_PlaySoundResult);
        m_PlaySoundResult = default;
    }
}
