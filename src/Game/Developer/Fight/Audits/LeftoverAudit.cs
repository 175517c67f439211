using Ironvale.Game.Core;

namespace Ironvale.Game.Developer;

/// <summary>Looks for shots that never land, and for effects that go on after their cause.</summary>
public sealed class LeftoverAudit : BattleAudit
{
    private const double LONGEST_FLIGHT = 15, LONGEST_EFFECT = 40;

    protected override void CheckFrame()
    {
        foreach (Projectile shot in World.All<Projectile>())
        {
            if (Lasts(shot, "flying", isNow: true, LONGEST_FLIGHT))
                Note($"{shot.Name} never lands");
        }

        foreach (int id in FXManager.Get().GetIDs())
        {
            FXManager.Get().GetDebugItems(id, out string? name, out RefList<FXInstance>? effects);

            // Damaged buildings smoke as long as they stand.
            if (name!.StartsWith("FX_Damage", StringComparison.Ordinal))
                continue;
            foreach (FXInstance? effect in effects!)
            {
                if (Lasts(effect!, "playing", effect!.IsActive() && IsLoose(effect), LONGEST_EFFECT))
                    Note($"{name} never ends");
            }
        }
    }

    /// <summary>Neither a unit nor a running spell carries it.</summary>
    private static bool IsLoose(FXInstance effect) => effect.IsValid()
        && effect.GetTransform().Object.GetAbove<Unit>() == null
        && effect.GetTransform().Object.GetAbove<BaseSpell>()?.IsActive() != true;
}
