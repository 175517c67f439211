/*
 * Fills the places of the squad screen: the hero's first, then the units', then the spells'. The
 * place of a hero or unit gets either the player's own slot, showing what PreBattleManager has
 * equipped there, or a member lent by the map's custom squad; spell places are the player's own.
 * Own slots go into m_DropTargets, the list that UpdateSlots refreshes and SetHeroSlot searches.
 * Lent members go into m_OverrideUnitData instead, which also keeps them from being placed twice.
 */
namespace Ironvale.Game.UI;

/// <summary>Builds the slots, and puts the members that the map lends in their place.</summary>
public sealed partial class PreBattleSquadSelectScreen
{
    private const string SLOTS_ERROR = "[PreBattleSquadSelectScreen] InitializeDropTargetSlots";

    private readonly Dictionary<int, CustomSquadData> m_OverrideUnitData = [];

    [Authored] private PreBattleDropTargetHero m_EquippedHeroSlot = null!;
    [Authored] private Transform[] m_EquippedUnitSlots = [];
    [Authored] private Transform[] m_EquippedSpellSlots = [];
    [Authored] private Template m_EquippedUnitSourcePanel = null!;
    [Authored] private Template m_EquippedSpellSourcePanel = null!;
    [Authored] private Template m_CustomOverrideUnitSourcePanel = null!;
    [Authored] private PreBattleOverrideHero m_CustomOverrideLeaderSourcePanel = null!;

    /// <summary>The lent members: the leader under key 0, the unit of a slot under the slot's index + 1.</summary>
    public IReadOnlyDictionary<int, CustomSquadData> GetOverrideUnits() => m_OverrideUnitData;

    /// <summary>Leaves out members without a row.</summary>
    private static List<CustomSquadData> GetCustomSquad()
    {
        BattleInitData battle = BattleInitData.Get();
        // PvP, a map without data and an empty id all mean that nothing is lent, so none of them
        // is logged as an error.
        if (battle.IsPvp() || battle.GetPveData() is not { m_CustomSquadCoreID.Length: > 0 } map)
            return [];
        if (DBManager.Tables.CustomSquads.GetCollection(map.m_CustomSquadCoreID)?.Rows is not { } squad)
        {
            Log.Error($"{SLOTS_ERROR} Map contains a custom squad but it was not found in the DB!");
            return [];
        }

        foreach (CustomSquadData member in squad.Where(static member => member.GetData() == null))
            Log.Error($"{SLOTS_ERROR} - could not get a unit for core id: {member.Unit} and level: {member.Level}");
        // Callers depend on this filter, because they use GetData() without checking for null.
        return [.. squad.Where(static member => member.GetData() != null)];
    }

    private void InitializeDropTargetSlots()
    {
        List<CustomSquadData> lent = GetCustomSquad();
        // The hero must come before the units. A leader with SlotID 0 also passes the test for a
        // unit slot, and is skipped there because it is already in m_OverrideUnitData.
        InitializeHeroSlot(lent.Find(static member => member.SlotID < 1 && member.GetData()!.IsLeader()));
        // SlotID counts from 1 and slot from 0, so SlotID 2 belongs to slot 1. A SlotID below 1
        // fits any unit slot; where several members fit, the first in the list wins.
        for (int slot = 0; slot < m_EquippedUnitSlots.Length; slot++)
            InitializeUnitSlot(slot, lent.Except(m_OverrideUnitData.Values).FirstOrDefault(member => member.SlotID == slot + 1 || member.SlotID < 1));
        for (int slot = 0; slot < m_EquippedSpellSlots.Length; slot++)
        {
            RosterSpell? spell = PreBattleManager.GetEquippedSpell(slot);
            AddSlot(m_EquippedSpellSourcePanel, m_EquippedSpellSlots[slot]).Initialize(spell?.GetData().m_Hidden == true ? null : spell, slot);
        }
    }

    private void UpdateSlots() => m_DropTargets.ForEach(static slot => slot.UpdateDisplay());

    /// <summary>
    /// The own hero slot is part of the scene and is switched on or off, not copied. With a lent
    /// leader it stays out of m_DropTargets, so SetHeroSlot finds no slot and changes nothing.
    /// </summary>
    private void InitializeHeroSlot(CustomSquadData? lent)
    {
        m_CustomOverrideLeaderSourcePanel.Object.Active = lent != null;
        m_EquippedHeroSlot.Object.Active = lent == null;
        if (lent == null)
        {
            m_EquippedHeroSlot.Initialize(PreBattleManager.GetEquippedHero(), 0);
            m_DropTargets.Add(m_EquippedHeroSlot);
            return;
        }

        m_CustomOverrideLeaderSourcePanel.Initialize(lent.GetData()!, lent.Rank);
        m_OverrideUnitData[0] = lent;
    }

    private void InitializeUnitSlot(int slot, CustomSquadData? lent)
    {
        if (lent == null)
        {
            PreBattleDropTarget own = AddSlot(m_EquippedUnitSourcePanel, m_EquippedUnitSlots[slot]);
            own.Initialize(PreBattleManager.GetEquippedUnit(slot), slot);
            if (own.GetItem() == null)
                TutorialManager.Get()?.TryRegisterTarget(TutorialButton.UnitSlot, own.GetButton().Rect);
            return;
        }

        World.Copy(m_CustomOverrideUnitSourcePanel, m_EquippedUnitSlots[slot]).Get<PreBattleOverrideUnit>()!.Initialize(lent.GetData()!, lent.Rank);
        m_OverrideUnitData[slot + 1] = lent;
    }

    /// <summary>
    /// A position in m_DropTargets is not a slot index: with a leader and the first unit lent, the
    /// first entry is the slot with index 1.
    /// </summary>
    private PreBattleDropTarget AddSlot(Template template, Transform container)
    {
        m_DropTargets.Add(World.Copy(template, container).Get<PreBattleDropTarget>()!);
        return m_DropTargets[^1];
    }
}
