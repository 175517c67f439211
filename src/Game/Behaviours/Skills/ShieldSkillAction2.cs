namespace Ironvale.Game;

/// <summary>
/// Protects its unit as soon as somebody strikes it. It never runs as an action, which would interrupt a walk or delay an attack.
/// </summary>
public sealed class ShieldSkillAction2 : SkillAction2, IHitReciever
{
    public override bool CanDoAction(Unit? target) => false;

    public void OnHit(Hit hit)
    {
        if (hit.info.deltaHP < 0 && !OnCooldown)
            Use();
    }
}
