namespace Ironvale.Game.UI;

/// <summary>The saved squads. Loading one replaces the equipped squad; later changes are kept only when the player saves them.</summary>
public sealed partial class PreBattleSquadSelectScreen
{
    public const int NUM_SQUADS = 3;
    private const int NO_SQUAD = -1;

    private int m_CurrentSquad = NO_SQUAD;
    private bool m_SquadChangesUnsaved;
    private float m_SquadSavedFlagTimer;

    [Authored] private TabButton[] m_SquadButtons = [];
    [Authored] private SceneObject m_SaveSquadButton = null!;
    [Authored] private SceneObject m_SavedFlag = null!;

    /// <summary>Gives way to the save button and the flag; a narrow window has no room for two of them.</summary>
    [Authored] private SceneObject m_SavedSquadsLabel = null!;
    [Authored] private float m_SquadSavedFlagDuration = 5;

    /// <summary>Bound to the tabs, which are numbered from 1. A number without a squad keeps the equipped one, and offers to save it there.</summary>
    public void LoadSavedRoster(int number)
    {
        bool isSaved = PreBattleManager.IsRosterSaved(number);
        m_CurrentSquad = NO_SQUAD;
        if (isSaved)
            PreBattleManager.Get()!.LoadSavedRoster(number);
        OnSquadChanged();
        m_SavedFlag.Active = false;
        m_CurrentSquad = number;
        m_SquadChangesUnsaved = !isSaved;
    }

    /// <summary>Bound to the save button.</summary>
    public void SaveCurrentSquad()
    {
        if (m_CurrentSquad is < 1 or > NUM_SQUADS)
            return;
        PreBattleManager.SaveCurrentRoster(m_CurrentSquad);
        m_SquadSavedFlagTimer = m_SquadSavedFlagDuration;
        m_SavedFlag.Active = true;
        m_SquadChangesUnsaved = false;
    }

    public void SetHeroSlot(RosterUnit? hero) => SetSlot(m_DropTargets.Find(static slot => slot is PreBattleDropTargetHero), hero);

    public void SetUnitSlot(RosterUnit? unit, int slot) => SetSlot(m_EquippedUnitSlots[slot].Object.GetBelow<PreBattleDropTarget>(), unit);

    public void SetSpellSlot(RosterSpell? spell, int slot) => SetSlot(m_EquippedSpellSlots[slot].Object.GetBelow<PreBattleDropTarget>(), spell);

    protected override void PostLoadUpdate()
    {
        m_SquadSavedFlagTimer -= Time.Step;
        m_SavedFlag.Active &= m_SquadSavedFlagTimer >= 0 && !m_SquadChangesUnsaved;
        m_SaveSquadButton.Active = m_SquadChangesUnsaved;
        m_SavedSquadsLabel.Active = !m_SaveSquadButton.Active && !m_SavedFlag.Active;
    }

    /// <summary>The place of a lent member has no slot.</summary>
    private static void SetSlot(PreBattleDropTarget? slot, IRosterItem? card) => slot?.Initialize(card, slot.GetIndex());
}
