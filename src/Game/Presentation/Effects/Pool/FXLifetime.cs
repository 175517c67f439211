namespace Ironvale.Game.Core;

/// <summary>Ends an effect at its time.</summary>
internal sealed class FXLifetime(FXInstance instance, double timeStamp, bool killOnEnd)
{
    public FXInstance Instance => instance;

    /// <returns>False when it is over.</returns>
    public bool Update()
    {
        if (Time.Now <= timeStamp)
            return true;
        instance.Stop(killOnEnd);
        return false;
    }
}
