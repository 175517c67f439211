/*
 * Creates the attacker's spells once loading is done, and hands them to the generic and the leader
 * cards. Both groups go through Populate, which also decides which cards are visible; GetSpell and
 * SetLabel then work on the same two arrays.
 */
namespace Ironvale.Game.UI;

/// <summary>Fills the HUD's fixed spell cards from the battle set-up. A card without a spell is hidden.</summary>
public sealed class SpellHUD : LoadingClientBehaviour
{
    [Authored] private SpellPanel[] m_LeaderSpells = [];
    [Authored] private SpellPanel[] m_GenericSpells = [];

    public static void Populate(SpellPanel[] panels, int[] spells)
    {
        // Invalid IDs are dropped before the pairing, so spells close up: 5, invalid, 7 fill the
        // first two cards. Spells beyond the number of cards are left out.
        foreach ((SpellPanel panel, int id) in panels.Zip(spells.Where(static id => id != CardData.INVALID_ID)))
        {
            if (SpellManager.Get()!.InstantiateSpell(id, Team.Attacker) is { } spell)
                panel.Initialize(spell);
        }

        // Needs a loop of its own, since the pairing doesn't reach the cards after the last spell.
        foreach (SpellPanel panel in panels)
            panel.Object.Active = panel.GetSpell() != null;
    }

    public IEnumerable<BaseSpellPanel> GetHeroSpells() => m_LeaderSpells;

    public SpellPanel? GetSpell(int index, bool isLeaderSpell) => (isLeaderSpell ? m_LeaderSpells : m_GenericSpells).ElementAtOrDefault(index);

    public void SetLabel(DeployLabel label)
    {
        foreach (SpellPanel panel in m_LeaderSpells.Concat(m_GenericSpells))
            panel.SetLabel(label);
    }

    protected override void PostLoadStart()
    {
        Populate(m_GenericSpells, BattleInitData.Get().GetSpells());
        Populate(m_LeaderSpells, BattleInitData.Get().GetLeaderSpells());
    }
}
