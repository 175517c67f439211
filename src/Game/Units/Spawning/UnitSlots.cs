namespace Ironvale.Game;

/// <summary>Operations on the slots in which an action keeps the units it has spawned.</summary>
public static class UnitSlots
{
    public static bool IsFree(Unit? slot) => !slot.Exists() || slot.GetHealth().IsDead();

    public static bool HasFreeSlot(this Unit?[] slots) => Array.Exists(slots, IsFree);

    public static bool AreAllFree(this Unit?[] slots) => Array.TrueForAll(slots, IsFree);

    /// <summary>Stores the unit in the first free slot, if there is one.</summary>
    public static void Store(this Unit?[] slots, Unit unit)
    {
        if (Array.FindIndex(slots, IsFree) is >= 0 and var index)
            slots[index] = unit;
    }
}
