namespace Ironvale.Engine;

/// <summary>Moves all animators that are switched on, seen or not, between the routines and the late calls of a frame.</summary>
internal static class Animators
{
    private static readonly List<Animator?> s_Running = [];

    public static void Add(Animator animator) => s_Running.Add(animator);

    /// <summary>Leaves a gap, because animators may come and go while they are moved.</summary>
    public static void Remove(Animator animator) => s_Running[s_Running.IndexOf(animator)] = null;

    public static void Advance()
    {
        int count = s_Running.Count;
        for (int i = 0; i < count; i++)
        {
            if (s_Running[i] is { } animator)
                Guard.Call(animator, static a => a.Advance(a.RealTime ? Time.RealStep : Time.Step));
        }

        s_Running.RemoveAll(static animator => animator == null);
    }

    public static void Reset() => s_Running.Clear();
}
