namespace Ironvale.Engine;

/// <summary>Updates all enabled animators, visible or not, between the routines and the late updates of a frame.</summary>
internal static class Animators
{
    private static readonly List<Animator?> s_Running = [];

    public static void Add(Animator animator) => s_Running.Add(animator);

    /// <summary>Leaves a null entry, because animators may be added and removed during the update.</summary>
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
