namespace Ironvale.Game;

/// <summary>A shot that runs at water height and explodes at the shore instead of leaving the sea.</summary>
public sealed class TorpedoProjectile : Projectile
{
    public override Vector3 GetTargetPosition()
    {
        Vector3 aim = base.GetTargetPosition() with { Y = HeightManager.WATER_HEIGHT };
        if (GetTarget() is not { } target)
            return aim;
        Vector3 outward = Transform.Position - aim;
        Util.Normalize(ref outward);
        return aim + outward * target.GetHitBoxRadius();
    }

    protected override void OnUpdate()
    {
        Vector3 from = Transform.Position;
        base.OnUpdate();
        if (HasHit() || Shore.GetElement(Transform.Position) == MovementElement.Sea)
            return;
        Transform.Position = from;
        Hit();
    }
}
