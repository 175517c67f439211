/*
 * Records weights against unit ids in a fixed set of slots, and keeps a running sum per unit so
 * that scoring needs one lookup instead of a walk through the slots. Setting a weight fills a free
 * slot and adds to the sum; clearing subtracts it and frees the slot. Both stores must therefore
 * change together, which is why every change but a full reset goes through AddWeight and
 * RemoveWeight.
 */
namespace Ironvale.Game;

/// <summary>The flare and taunt weights of one targeting asset, summed by unit.</summary>
public sealed class PriorityTargets
{
    private const int CAPACITY = 10;

    private readonly PriorityTarget[] m_PriortyTargets = new PriorityTarget[CAPACITY];
    private readonly Dictionary<int, int> m_UnitWeights = new(CAPACITY);

    /// <returns>The id with which to clear the weight again, or <see cref="PriorityTarget.INVALID_ID"/>.</returns>
    public int SetTargetPriority(Unit? target, PriorityTarget.Weight weight)
    {
        if (!target.Exists())
            return PriorityTarget.INVALID_ID;
        foreach (ref PriorityTarget entry in m_PriortyTargets.AsSpan())
        {
            if (entry.IsValid())
                continue;
            // Works on the array's own element by reference; a copy of the struct would leave the
            // slot free.
            entry.Init(target, weight);
            AddWeight(entry);
            return entry.GetID();
        }

        Log.Error("PriorityTargets.SetTargetPriority() Ran out of targeting priorites");
        return PriorityTarget.INVALID_ID;
    }

    /// <summary>
    /// A unit without weights yields 0, the default that the failed lookup leaves in sum.
    /// </summary>
    public int GetPriority(Unit target)
    {
        // Called in every scan and every step of a cowardly unit, so the log line is opt-in.
        if (m_UnitWeights.TryGetValue(target.GetID(), out int sum) && BraskDebugOptions.LogTargeting.IsSet())
            Log.Info($"PriorityTarget: {target.Name} {sum}");
        return sum;
    }

    public void ClearTargetPriority(int id)
    {
        foreach (ref PriorityTarget entry in m_PriortyTargets.AsSpan())
        {
            // Free slots match INVALID_ID too, but RemoveWeight skips them, so clearing that id
            // changes nothing.
            if (entry.GetID() == id)
                Clear(ref entry);
        }
    }

    /// <summary><see cref="PriorityTarget.Weight.None"/> clears every weight.</summary>
    public void ClearAllTargetPriorities(PriorityTarget.Weight weight)
    {
        foreach (ref PriorityTarget entry in m_PriortyTargets.AsSpan())
        {
            if (weight == PriorityTarget.Weight.None || entry.GetWeight() == weight)
                Clear(ref entry);
        }
    }

    /// <summary>Replaces all weights of one kind by those of another unit, if these are newer.</summary>
    public void TakeOver(PriorityTarget.Weight weight, PriorityTargets other)
    {
        // Ids come from one counter shared by all instances, so a higher id means a later order.
        // Without such a weight the other side yields 0 and nothing is replaced.
        if (other.GetLatestID(weight) <= GetLatestID(weight))
            return;
        ClearAllTargetPriorities(weight);
        foreach (PriorityTarget entry in other.m_PriortyTargets)
        {
            // The copies get new ids, so an id handed out by the other instance doesn't clear them
            // here.
            if (entry.IsValid() && entry.GetWeight() == weight)
                SetTargetPriority(UnitManager.Get()!.GetUnit(entry.GetUnitID()), weight);
        }
    }

    public void Reset()
    {
        Array.Clear(m_PriortyTargets);
        m_UnitWeights.Clear();
    }

    /// <summary>
    /// A cleared slot keeps its weight but has INVALID_ID, so it can't raise the maximum.
    /// </summary>
    private int GetLatestID(PriorityTarget.Weight weight) =>
        m_PriortyTargets.Max(entry => entry.GetWeight() == weight ? entry.GetID() : PriorityTarget.INVALID_ID);

    private void Clear(ref PriorityTarget entry)
    {
        // Must come before Invalidate, because RemoveWeight ignores invalid entries and the sum
        // would stay.
        RemoveWeight(entry);
        entry.Invalidate();
    }

    private void AddWeight(PriorityTarget entry)
    {
        int unitID = entry.GetUnitID();
        int sum = m_UnitWeights[unitID] = m_UnitWeights.GetValueOrDefault(unitID) + (int)entry.GetWeight();
        Log.Info($"PriorityTargets.AddWeight() {unitID} {sum}");
    }

    private void RemoveWeight(PriorityTarget entry)
    {
        if (!entry.IsValid())
            return;
        int unitID = entry.GetUnitID();
        if (!m_UnitWeights.TryGetValue(unitID, out int sum))
        {
            Log.Error($"PriorityTargets.RemoveWeight() No weight for unit {unitID}");
            return;
        }

        // With a flare and a taunt the sum is -1010000; clearing the flare leaves -10000, and
        // clearing the taunt gives 0, which drops the key.
        m_UnitWeights[unitID] = sum -= (int)entry.GetWeight();
        Log.Info($"PriorityTargets.RemoveWeight() {unitID} {sum}");
        if (sum == 0)
            m_UnitWeights.Remove(unitID);
    }
}
