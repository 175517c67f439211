namespace Ironvale.Bench;

/// <summary>The memory that this process needs once all garbage is gone.</summary>
internal static class MemoryUse
{
    public static string Measure()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        return $"{GC.GetTotalMemory(forceFullCollection: true) >> 20} MB managed, {Environment.WorkingSet >> 20} MB in all";
    }
}
