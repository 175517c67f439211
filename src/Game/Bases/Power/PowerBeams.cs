using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>The beams that show where power comes from or goes to, one for each slot.</summary>
internal sealed class PowerBeams(int count)
{
    private readonly SceneObject?[] m_BeamFX = new SceneObject?[count];
    private readonly Unit?[] m_Targets = new Unit?[count];

    /// <summary>Draws, keeps or removes the beam of a slot.</summary>
    /// <param name="slot">Its place.</param>
    /// <param name="from">Where it begins; that is also where a change is heard.</param>
    /// <param name="server">Whoever gives the power; none removes the beam.</param>
    /// <param name="to">Where it ends.</param>
    public void Show(int slot, Unit from, PowerServerBehaviour? server, Unit? to)
    {
        // A slot that became free may have been taken by somebody else at once.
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
