/*
 * Looks each logged spell up by its data id, moves it to the recorded place and begins it; a
 * failure only costs that cast, as later events still play.
 */
namespace Ironvale.Game;

/// <summary>Casts the recorded spells again.</summary>
public sealed class ReplayDataSpellPlayer : ReplayDataEventPlayer<ReplayDataSpell>
{
    protected override void OnEvent(ReplayDataSpell logged)
    {
        if (!SpellManager.Get().TryGetSpell(logged.SpellDataID, out BaseSpell? spell))
        {
            Log.Warning($"ReplayDataSpellPlayer.OnEvent() Could not find spell {logged.SpellDataID} {logged.Frame}");
            return;
        }

        // Place and yaw are set before BeginSpell, so the cast starts from them.
        spell.Transform.Position = logged.Position.Position;
        spell.Transform.Rotation = logged.Position.Rotation;
        if (!spell.BeginSpell())
            Log.Warning($"ReplayDataSpellPlayer.OnEvent() Failed to begin spell {spell.Name} {logged.Frame}");
    }
}
