namespace Ironvale.Game;

/// <summary>Lets the particle system on its object emit only near the ground.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class HeightCheck : FXInterface
{
    private const float MAX_HEIGHT = 1;

    /// <summary>The pool has just restarted the system, so it only ever needs stopping.</summary>
    protected override void OnPlay(EngineObject? owner)
    {
        if (Transform.Position.Y > MAX_HEIGHT)
            Get<ParticleSystem>()?.Stop(children: false);
    }
}
