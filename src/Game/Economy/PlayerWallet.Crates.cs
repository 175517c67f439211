namespace Ironvale.Game;

/// <summary>
/// The crate slots: seven per faction, of which four are regular, one is the free crate and one is the queued free crate.
/// </summary>
public sealed partial class PlayerWallet
{
    private const int REGULAR = 4;
    private const int FREE = 4;

    private readonly LootCargo?[] m_Crates = new LootCargo?[2 * LootCargo.MAX_CARGOS];
    private bool m_CargoFullMessageNeeded;

    public LootCargo?[] GetCrates() => m_Crates;

    public LootCargo?[] GetCratesForFaction(Faction faction)
    {
        int first = FirstSlot(faction);
        return m_Crates[first..(first + REGULAR)];
    }

    public bool AnyCrateEmpty() => AnyCrateEmpty(Played.Side);

    public bool AnyCrateEmpty(Faction faction) => GetCratesForFaction(faction).Any(static crate => crate == null);

    public void AddCargoAtIndex(LootCargo crate, int index)
    {
        bool hadRoom = AnyCrateEmpty();
        m_Crates[index] = crate;
        crate.SetSlotIndex(index);
        m_CargoFullMessageNeeded |= hadRoom && !AnyCrateEmpty();
    }

    public void RemoveCrateAtIndex(int index) => m_Crates[index] = null;

    /// <summary>Fails while any crate is unlocking.</summary>
    public bool OpenCrate(int index)
    {
        if (m_Crates[index] is not { } crate || m_Crates.Any(static other => other?.GetState() == LootCargo.CargoState.Unlocking))
            return false;
        crate.StartUnlock();
        return true;
    }

    public bool AreAnyCratesUnlocking() =>
        GetCratesForFaction(Played.Side).Any(static crate => crate?.GetState() == LootCargo.CargoState.Unlocking);

    /// <summary>A closed crate opens only after the player has started it, and only one opens at a time.</summary>
    public bool CanStart(LootCargo? crate) => crate?.GetState() == LootCargo.CargoState.Closed && !AreAnyCratesUnlocking();

    /// <summary>Falls back to the queued crate if the free one is missing or open.</summary>
    public LootCargo? GetFreeCrate(bool queued)
    {
        int slot = FirstSlot(Played.Side) + FREE;
        if (!queued && m_Crates[slot] is { } free && free.GetState() != LootCargo.CargoState.Open)
            return free;
        return m_Crates[slot + 1];
    }

    private static int FirstSlot(Faction faction) => faction == Faction.Skarn ? LootCargo.MAX_CARGOS : 0;

    private void UpdateCrates()
    {
        for (int i = 0; i < m_Crates.Length; i++)
        {
            if (m_Crates[i]?.GetState() == LootCargo.CargoState.Open)
                RemoveCrateAtIndex(i);
            else
                m_Crates[i]?.Update();
        }
    }

    private void ShowCargoFullMessage()
    {
        if (!m_CargoFullMessageNeeded || Modes.Current is not (GameMode.Base or GameMode.WorldMap))
            return;
        UI.ToastScreen.QueueToast(LocUtil.Localize("Text_TIP_Battle_RewardMaxedCargo"));
        m_CargoFullMessageNeeded = false;
    }
}
