/*
 * Spreads one call over an array of passive references, in array order: the same handle goes to
 * each Instantiate, and the same unit receives each Instance.
 */
namespace Ironvale.Game;

/// <summary>Operations on all references of an array.</summary>
public static class TunablePassiveReferences
{
    public static void InstantiateAll(this TunablePassiveReference[] references, TunableHandle handle)
    {
        foreach (TunablePassiveReference reference in references)
            reference.Instantiate(handle);
    }

    public static void PushAll(this TunablePassiveReference[] references, Unit unit)
    {
        foreach (TunablePassiveReference reference in references)
            unit.PushPassive(reference.Instance);
    }
}
