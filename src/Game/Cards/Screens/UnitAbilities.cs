namespace Ironvale.Game;

/// <summary>Lists a leader's spells and a card's passive abilities. Cells are reused.</summary>
public sealed class UnitAbilities : Behaviour
{
    /// <summary>A level at which everything is unlocked.</summary>
    private const int EVERYTHING = 99;

    private readonly List<AbilityButton> m_PowerButtons = [];
    private readonly List<AbilityButton> m_TraitButtons = [];
    private readonly Queue<AbilityButton> m_FreeButtons = [];
    private bool m_IsBuilding;

    [Authored] public Transform? PowerContainer { get; private set; }
    [Authored] public Transform? TraitContainer { get; private set; }
    [Authored] public AbilityButton? Source { get; private set; }
    [Authored] public SceneObject? PowerParent { get; private set; }
    [Authored] public SceneObject? TraitParent { get; private set; }

    /// <summary>With one container for both, the abilities follow the spells.</summary>
    private bool IsOneList => PowerContainer == TraitContainer;

    public void Initialize() => Hide();

    public void Hide() => ShowLists(false, false);

    public void Initialize(BuildingData row)
    {
        m_IsBuilding = true;
        Initialize(row.GetAllAbilities(), [], row.m_Level);
    }

    public void Initialize(RosterUnit unit)
    {
        m_IsBuilding = false;
        Initialize([.. unit.GetAbilities().Select(EntryOf)], [.. unit.GetSpells().Select(EntryOf)], unit.GetLevel());
    }

    public void Initialize(SoldierData row)
    {
        m_IsBuilding = false;
        Initialize(row.GetAllAbilities(), row.GetAllSpells(), EVERYTHING);
    }

    /// <param name="abilities">The abilities and their unlock levels.</param>
    /// <param name="spells">The spells and their unlock levels.</param>
    /// <param name="currentLevel">The card's level.</param>
    public void Initialize(IReadOnlyList<UnitContentLevel> abilities, IReadOnlyList<UnitContentLevel> spells, int currentLevel)
    {
        Free(m_TraitButtons);
        Free(m_PowerButtons);
        Fill(m_PowerButtons, spells, PowerContainer!, "Leader Power Entry(Clone)", (button, entry) =>
            button.Initialize(SpellDB.Get(entry.ID)!, null, currentLevel, entry.Level));
        Fill(m_TraitButtons, abilities, TraitContainer!, "Trait Entry(Clone)", (button, entry) =>
            button.Initialize(AbilityDB.Get(entry.ID)!, null, currentLevel, entry.Level));
        Source!.Object.Active = false;
        ShowLists(!m_IsBuilding && m_PowerButtons.Count > 0, m_TraitButtons.Count > 0);
    }

    private static UnitContentLevel EntryOf(CardData row) => new(row.m_ID, row.m_Level, row.m_CoreID);

    /// <summary>Building screens show the lists without headings.</summary>
    private void ShowLists(bool powers, bool traits)
    {
        traits |= powers && IsOneList;
        PowerContainer!.Object.Active = powers;
        PowerParent?.Active = powers;
        TraitContainer!.Object.Active = traits;
        TraitParent?.Active = traits && !m_IsBuilding;
    }

    private void Free(List<AbilityButton> buttons)
    {
        foreach (AbilityButton button in buttons)
        {
            button.Object.Active = false;
            m_FreeButtons.Enqueue(button);
        }

        buttons.Clear();
    }

    private void Fill(
        List<AbilityButton> buttons, IReadOnlyList<UnitContentLevel> entries, Transform container, string name,
        Action<AbilityButton, UnitContentLevel> initialize)
    {
        int first = IsOneList ? m_PowerButtons.Count : 0;
        for (int i = 0; i < entries.Count; i++)
        {
            if (entries[i].ID == CardData.INVALID_ID)
                continue;
            AbilityButton button = m_FreeButtons.TryDequeue(out AbilityButton? free) ? free : World.Copy(Source!, container);
            button.Transform.SetParent(container, keepWorld: false);
            initialize(button, entries[i]);
            button.Transform.SiblingIndex = first + i;
            button.Object.Name = name;
            buttons.Add(button);
        }
    }
}
