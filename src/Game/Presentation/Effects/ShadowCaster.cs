namespace Ironvale.Game;

/// <summary>Makes a moving object cast a shadow while it is active.</summary>
public sealed class ShadowCaster : Behaviour
{
    /// <summary>Sent when the unit is ready; parts may have been added to its model.</summary>
    public void InitializeMSG(Unit unit) => ShadowManager.Register(Object);

    protected override void WhenEnabled() => ShadowManager.Register(Object);

    protected override void WhenDisabled() => ShadowManager.UnRegister(Object);
}
