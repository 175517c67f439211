namespace Ironvale.Engine;

/// <summary>Keeps the frame going when one hook or listener fails: the exception is logged and the next one runs.</summary>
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

    /// <summary>Tells every listener of an event.</summary>
    public static void Raise(Action? listeners)
    {
        foreach (Action listener in Delegate.EnumerateInvocationList(listeners))
            Call(listener, static l => l());
    }
}
