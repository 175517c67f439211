namespace Ironvale.Game;

/// <summary>Makes a moving object cast a shadow while it is active.</summary>
public sealed class ShadowCaster : Behaviour
{
    /// <summary>Sent when the unit is ready; parts may have been added to its model.</summary>
    public void InitializeMSG(Unit unit) => Cast(true);

    protected override void WhenEnabled() => Cast(true);

    protected override void WhenDisabled() => Cast(false);

    private void Cast(bool casts)
    {
        foreach (PooledRenderer renderer in Object.GetAllBelow<PooledRenderer>())
            renderer.CastShadows = casts;
    }
}
