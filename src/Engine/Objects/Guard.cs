namespace Ironvale.Engine;

/// <summary>Isolates failures of hooks and listeners: the exception is logged and the frame continues.</summary>
internal static class Guard
{
    public static void Call<T>(T target, Action<T> call)
    {
        try
        {
            call(target);
        }
        catch (Exception problem)
        {
            Log.Exception(problem);
        }
    }

    /// <summary>Invokes each listener of an event separately.</summary>
    public static void Raise(Action? listeners)
    {
        foreach (Action listener in Delegate.EnumerateInvocationList(listeners))
            Call(listener, static l => l());
    }
}
