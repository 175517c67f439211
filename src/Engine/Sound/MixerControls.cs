/*
 * Works out the level and cutoff of each bus from the current snapshot and the named parameters.
 * Blend only picks the target and the starting levels; Advance has to be called regularly to move
 * the fade on and write the results to the buses.
 */
namespace Ironvale.Engine;

/// <summary>The mixer's named parameters, and snapshots that cross-fade in real time.</summary>
internal sealed class MixerControls
{
    private readonly Dictionary<string, SoundSnapshot> m_Snapshots = [];
    private readonly Dictionary<string, float> m_Parameters = [];
    private readonly Dictionary<string, float> m_From = [];
    private SoundSnapshot? m_Snapshot;
    private float m_Blend = 1;
    private float m_Seconds;

    public void Add(SoundSnapshot snapshot) => m_Snapshots[snapshot.Name] = snapshot;

    public void Set(string parameter, float value) => m_Parameters[parameter] = value;

    public bool Blend(string snapshot, float seconds, ReadOnlySpan<SoundBusState> buses)
    {
        if (!m_Snapshots.TryGetValue(snapshot, out SoundSnapshot? next))
            return false;

        // Freezes the levels reached so far, which must happen before the snapshot and blend
        // change; a fade that interrupts another then continues without a jump.
        foreach (SoundBusState bus in buses)
            m_From[bus.Bus.Name] = SnapshotLevel(bus);

        m_Snapshot = next;
        m_Seconds = seconds;
        // Starting at 1 for a zero time also keeps Advance from dividing by it.
        m_Blend = seconds > 0 ? 0 : 1;
        return true;
    }

    /// <summary>Advances the cross-fade and applies the current values to all buses.</summary>
    public void Advance(float seconds, ReadOnlySpan<SoundBusState> buses)
    {
        if (m_Blend < 1)
            m_Blend = Math.Min(1, m_Blend + seconds / m_Seconds);

        foreach (SoundBusState bus in buses)
        {
            float level = SnapshotLevel(bus);
            foreach (string parameter in bus.Bus.Volumes)
                level += m_Parameters.GetValueOrDefault(parameter);

            bus.Level = level;
            if (m_Parameters.TryGetValue(bus.Bus.Cutoff, out float cutoff))
                bus.Cutoff = cutoff;
        }
    }

    private float SnapshotLevel(SoundBusState bus)
    {
        // Linear in decibels, with 0 for unlisted buses: from -12 to 0 at a blend of 0.25 gives
        // -9.
        float from = m_From.GetValueOrDefault(bus.Bus.Name);
        float to = m_Snapshot?.Levels.GetValueOrDefault(bus.Bus.Name) ?? 0;
        return from + (to - from) * m_Blend;
    }
}
