namespace Ironvale.Game;

/// <summary>Gives something that moves a shadow on the ground, as long as it is there.</summary>
public sealed class ShadowCaster : Behaviour
{
    /// <summary>Sent when the unit is ready; parts may have come to its model.</summary>
    public void InitializeMSG(Unit unit) => Cast(true);

    protected override void WhenEnabled() => Cast(true);

    protected override void WhenDisabled() => Cast(false);

    private void Cast(bool casts)
    {
        foreach (PooledRenderer renderer in Object.GetAllBelow<PooledRenderer>())
            renderer.CastShadows = casts;
    }
}
