using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Casts the spell as soon as its card is selected.</summary>
public sealed class InstantSpellGesture : BaseSpellGesture
{
    public override void OnSelected(BaseSpell spell, APBasePanel panel)
    {
        if (panel.IsSelected())
            panel.ForceUse(Vector3.Zero);
    }
}
