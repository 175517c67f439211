/*
 * Starts a sound on the animator's object and, if the settings give the track an end event, stops
 * it at the end or on interruption. Clustered sounds are started and stopped by owner and event id
 * through the AudioManager. Other sounds are tracked by the voice kept in m_PlaySoundResult
 * between OnStart and OnEnd.
 */
namespace Ironvale.Game.SM;

/// <summary>Plays a sound at the model's position and stops it when the track ends.</summary>
public sealed class SFXTrack : Track
{
    [Sound] public string m_AudioEventId = "";
    [Sound] public string m_AudioEventOnStopId = "";
    public bool m_Looping;
    public float m_FadeInTime;

    /// <summary>Neighbours with the same sound share one voice.</summary>
    public bool m_UseUnitClustering;
    public bool m_Is3DSound = true;
    public bool m_StopOnObjectDestruction;
    public bool m_StopAllObjectLifecycleSounds;
    public bool m_StopOnInterruption;

    private Voice m_PlaySoundResult;

    private SceneObject Owner => GetAnimator().Object;

    protected override bool IsValid() => AudioManager.Instance != null;

    /// <summary>
    /// Without an end event neither OnEnd nor OnInterrupted is called, so a plain one-shot plays on
    /// after the state is left.
    /// </summary>
    protected override bool HasEndEvent() => (m_Looping && !m_StopOnObjectDestruction) || m_UseUnitClustering || m_StopOnInterruption;

    protected override void OnStart()
    {
        // IsValid is checked only once, at initialisation, so the instance is looked up again on
        // each start and end.
        if (AudioManager.Instance is not { } audio)
            return;

        if (m_StopAllObjectLifecycleSounds)
            audio.StopAllObjectLifecycleSounds(Owner);

        if (m_UseUnitClustering)
        {
            audio.StartClusteredSound(Owner, m_AudioEventId, m_AudioEventOnStopId);
            return;
        }

        // A fade of 0.3 is passed on as it is; zero or a negative value becomes -1.
        float fadeIn = m_FadeInTime > 0 ? m_FadeInTime : -1;
        m_PlaySoundResult = m_Is3DSound
            ? audio.PlaySoundAtTransform(Owner.Transform, m_AudioEventId, fadeIn)
            : audio.PlaySound(m_AudioEventId, fadeIn);
        // Ties the voice to the owner's lifetime. Looping 3D sounds are tied even without the
        // setting, as they would not finish by themselves if the owner vanished.
        if (m_PlaySoundResult.Exists && (m_StopOnObjectDestruction || (m_PlaySoundResult.Loops && m_Is3DSound)))
            audio.StopSoundOnObjectDestruction(Owner, m_PlaySoundResult);
    }

    protected override void OnEnd()
    {
        if (AudioManager.Instance is not { } audio)
            return;

        if (m_UseUnitClustering)
        {
            audio.StopClusteredSound(Owner, m_AudioEventId);
            return;
        }

        // A voice left to the owner's destruction is not stopped here, even if
        // m_StopOnInterruption gave the track an end event. The stop sound is skipped as well.
        if (!m_PlaySoundResult.Exists || m_StopOnObjectDestruction)
            return;

        audio.StopSound(m_PlaySoundResult);
        if (m_AudioEventOnStopId.Length == 0)
            return;

        if (m_Is3DSound)
            audio.PlaySoundAtTransformAndForget(Owner.Transform, m_AudioEventOnStopId);
        else
            audio.PlaySoundAndForget(m_AudioEventOnStopId);
    }

    protected override void OnInterrupted() => OnEnd();
}
