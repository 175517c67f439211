using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>
/// A good player without a perfect eye: lands where the base is weak, sends squads in together, holds reserves for where they help,
/// and aims spells and flares. It knows and does only what a person can see and do on the screen.
/// </summary>
public sealed class SensibleAttacker : CardPlayer
{
    private readonly Battlefield m_Field = new();
    private readonly ITactic[] m_Tactics = [new SpellTactic(), new LandingTactic(), new FlareTactic()];

    protected override bool PlayOneCard(UnitHUD hud)
    {
        m_Field.Look();
        APBasePanel[] cards = [.. GetPlayableCards(hud)];
        return Array.Exists(m_Tactics, tactic => tactic.TryPlay(cards, hud, m_Field));
    }
}
