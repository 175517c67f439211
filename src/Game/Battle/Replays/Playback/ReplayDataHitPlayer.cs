namespace Ironvale.Game;

/// <summary>Applies the recorded outcome of the hits that one unit took.</summary>
public sealed class ReplayDataHitPlayer : ReplayDataEventPlayer<ReplayDataHit>
{
    protected override void OnEvent(ReplayDataHit logged)
    {
        if (logged.Hit != null)
            HitManager.ReplayHit(logged.Hit);
    }
}
