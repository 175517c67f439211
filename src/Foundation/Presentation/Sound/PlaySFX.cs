namespace Ironvale.Game.Core;

/// <summary>Plays a sound for an effect, or for as long as an object is active.</summary>
public sealed class PlaySFX : FXInterface
{
    /// <summary>The sound group.</summary>
    [Sound] public string m_AudioEventId = "";

    /// <summary>Seconds; a negative value uses the group's own.</summary>
    public float m_FadeInTime;

    /// <summary>Delay in seconds.</summary>
    public float m_Delay;

    /// <summary>The sound is positioned at its object and follows it.</summary>
    public bool m_Is3DSound = true;

    /// <summary>Stops with the effect.</summary>
    public bool m_StopOnDisable;

    /// <summary>Plays for as long as the object is active.</summary>
    public bool m_UseObjectLifecycle;

    /// <summary>Restarts even if it is still playing.</summary>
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

    /// <summary>One-shot sounds play to their end.</summary>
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
            m_PlaySoundResult = m_Is3DSound
                ? audio.PlaySoundAtTransform(Transform, m_AudioEventId, m_FadeInTime)
                : audio.PlaySound(m_AudioEventId, m_FadeInTime);
    }

    private void StopSound()
    {
        m_Timer = 0;
        if (m_PlaySoundResult.Exists && !Host.Quitting)
            AudioManager.Instance?.StopSound(m_PlaySoundResult);
        m_PlaySoundResult = default;
    }
}
