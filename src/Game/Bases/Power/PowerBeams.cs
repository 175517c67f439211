using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>The beams that show power connections, one per slot.</summary>
internal sealed class PowerBeams(int count)
{
    private readonly SceneObject?[] m_BeamFX = new SceneObject?[count];
    private readonly Unit?[] m_Targets = new Unit?[count];

    /// <summary>Creates, keeps or removes the beam of a slot.</summary>
    /// <param name="from">Start of the beam, and the position of the sound played on a change.</param>
    /// <param name="server">The power source; null removes the beam.</param>
    /// <param name="to">End of the beam.</param>
    public void Show(int slot, Unit from, PowerServerBehaviour? server, Unit? to)
    {
        // A freed slot may have been reassigned immediately.
        bool isShown = m_BeamFX[slot].Exists();
        if (server == null ? !isShown : isShown && m_Targets[slot] == to)
            return;
        AudioManager.Instance?.PlaySoundAtTransformAndForget(from.Transform, server == null ? SoundNames.BUILDING_LOOSE_POWER : SoundNames.BUILDING_GAIN_POWER);
        World.Destroy(m_BeamFX[slot]);
        if (server == null)
            return;

        m_Targets[slot] = to;
        SceneObject beam = m_BeamFX[slot] = World.Copy(server.BeamFXPrefab);
        Util.AssignParent(beam.Transform, from.Transform);
        beam.Transform.LocalPosition = new Vector3(0, from.GetExtents().Y / 2, 0);
        if (beam.GetBelow<BraskBeamBehaviour>() is not { } line)
            return;
        line.m_OverrideTargetUnit = to;
        line.ForceUpdate();
    }

    public void Hide()
    {
        foreach (SceneObject? beam in m_BeamFX)
            World.Destroy(beam);
    }
}
