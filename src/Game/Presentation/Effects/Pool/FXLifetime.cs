namespace Ironvale.Game.Core;

/// <summary>Stops an effect at a given time.</summary>
internal sealed class FXLifetime(FXInstance instance, double timeStamp, bool killOnEnd)
{
    public FXInstance Instance => instance;

    /// <returns>False once expired.</returns>
    public bool Update()
    {
        if (Time.Now <= timeStamp)
            return true;
        instance.Stop(killOnEnd);
        return false;
    }
}
