/*
 * Lets nearby owners share one looping voice. AudioManager offers each new owner to the existing
 * clusters through TryJoin and creates a cluster only if none accepts. Leave just removes the
 * owner; the next Update notices an empty list, ends the loop and returns false, whereupon
 * AudioManager drops the cluster.
 */
namespace Ironvale.Game;

/// <summary>One looping sound shared by several nearby sources.</summary>
internal sealed class SoundCluster
{
    private const float DISTANCE = 10;

    /// <summary>Fraction of the distance to its owners that the sound moves per 1/30 s.</summary>
    private const float FOLLOW = 0.05f;

    private readonly List<SceneObject> m_Owners = [];
    private readonly string m_SoundId;
    private readonly string m_SoundOnStopId;
    private readonly Voice m_PlaySoundResult;
    private Vector3 m_Position;

    public SoundCluster(SceneObject owner, string soundId, string soundOnStopId, Voice playSoundResult)
    {
        m_SoundId = soundId;
        m_SoundOnStopId = soundOnStopId;
        m_PlaySoundResult = playSoundResult;
        m_Position = playSoundResult.Position;
        m_Owners.Add(owner);
    }

    public bool TryJoin(SceneObject owner, string soundId)
    {
        // Distance is measured to the sound's present, eased position, not to the other owners;
        // exactly 10 is already too far.
        if (!m_PlaySoundResult.Playing || m_SoundId != soundId || Vector3.Distance(owner.Transform.Position, m_Position) >= DISTANCE)
            return false;

        m_Owners.Add(owner);
        return true;
    }

    public void Leave(SceneObject owner, string soundId)
    {
        // Removes one entry, so an owner that joined twice has to leave twice.
        if (m_SoundId == soundId)
            m_Owners.Remove(owner);
    }

    /// <summary>Follows the owners; returns false once the cluster has ended.</summary>
    public bool Update(AudioManager audio)
    {
        if (!m_PlaySoundResult.Playing)
            return false;

        m_Owners.RemoveAll(static owner => !owner.Exists());
        if (m_Owners.Count == 0)
        {
            m_PlaySoundResult.FadeOut();
            audio.PlaySoundAt(m_Position, m_SoundOnStopId);
            return false;
        }

        Vector3 middle = Vector3.Zero;
        foreach (SceneObject owner in m_Owners)
            middle += owner.Transform.Position / m_Owners.Count;

        // The local copy is needed because a property can't be set through a readonly struct
        // field.
        Voice voice = m_PlaySoundResult;
        voice.Position = m_Position = Vector3.Lerp(m_Position, middle, Time.Ease(FOLLOW));
        return true;
    }
}
