using System.Runtime;

namespace Ironvale.Engine;

/// <summary>Keeps the garbage collector from stopping all threads dozens of times during a load. Can be used on any thread.</summary>
internal static class CollectionPause
{
    /// <summary>A load that allocates more ends the pause.</summary>
    private const long SMALL_OBJECTS = 40 << 20, LARGE_OBJECTS = 16 << 20;

    private static readonly Lock s_Changing = new();

    public static void Begin()
    {
        lock (s_Changing)
        {
            if (!Host.Options.Headless && GCSettings.LatencyMode != GCLatencyMode.NoGCRegion)
                GC.TryStartNoGCRegion(SMALL_OBJECTS + LARGE_OBJECTS, LARGE_OBJECTS, disallowFullBlockingGC: true);
        }
    }

    public static void End()
    {
        lock (s_Changing)
        {
            if (GCSettings.LatencyMode != GCLatencyMode.NoGCRegion)
                return;
            try
            {
                GC.EndNoGCRegion();
            }
            catch (InvalidOperationException)
            {
                // Another thread has just allocated too much.
            }
        }
    }
}
