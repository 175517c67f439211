using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>One kind of decision that a sensible player makes in a battle.</summary>
internal interface ITactic
{
    /// <returns>False when there is nothing to do at the moment.</returns>
    bool TryPlay(IReadOnlyList<APBasePanel> cards, UnitHUD hud, Battlefield field);
}
