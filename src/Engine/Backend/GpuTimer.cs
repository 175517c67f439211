namespace Ironvale.Engine;

/// <summary>Measures how long the GPU takes for a part of some frames. Results come a few frames later; nothing waits for them.</summary>
internal static unsafe class GpuTimer
{
    private const int TIME_ELAPSED = 0x88BF, QUERY_RESULT = 0x8866, QUERY_RESULT_AVAILABLE = 0x8867;

    private static readonly delegate* unmanaged<int, uint*, void> s_Make = (delegate* unmanaged<int, uint*, void>)OpenGl.Find("glGenQueries");
    private static readonly delegate* unmanaged<int, uint, void> s_Begin = (delegate* unmanaged<int, uint, void>)OpenGl.Find("glBeginQuery");
    private static readonly delegate* unmanaged<int, void> s_End = (delegate* unmanaged<int, void>)OpenGl.Find("glEndQuery");
    private static readonly delegate* unmanaged<uint, int, uint*, void> s_Read =
        (delegate* unmanaged<uint, int, uint*, void>)OpenGl.Find("glGetQueryObjectuiv");

    private static uint s_Query;
    private static int s_WindowGeneration;
    private static bool s_IsPending;

    /// <summary>The last result in seconds; 0 before the first, and where the driver can't measure.</summary>
    public static double Seconds { get; private set; }

    private static bool IsAvailable => s_Make != null && s_Begin != null && s_End != null && s_Read != null;

    /// <returns>False while the last result is still due.</returns>
    public static bool Begin()
    {
        if (!IsAvailable)
            return false;
        if (s_WindowGeneration != Window.Generation)
            Make();
        if (s_IsPending && !Read())
            return false;
        s_Begin(TIME_ELAPSED, s_Query);
        return true;
    }

    public static void End()
    {
        s_End(TIME_ELAPSED);
        s_IsPending = true;
    }

    private static void Make()
    {
        s_WindowGeneration = Window.Generation;
        s_IsPending = false;
        Seconds = 0;
        fixed (uint* query = &s_Query)
            s_Make(1, query);
    }

    private static bool Read()
    {
        uint value;
        s_Read(s_Query, QUERY_RESULT_AVAILABLE, &value);
        if (value == 0)
            return false;
        s_Read(s_Query, QUERY_RESULT, &value);
        Seconds = value / 1e9;
        return true;
    }
}
