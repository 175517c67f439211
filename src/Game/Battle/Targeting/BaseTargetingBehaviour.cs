namespace Ironvale.Game;

/// <summary>Gives a unit its own copy of a targeting asset. All settings are on the asset.</summary>
public abstract class BaseTargetingBehaviour : Behaviour
{
    public TargetingReference m_TargetingSO;

    public BaseTargetingSO? Instance => m_TargetingSO.Instance;

    public virtual void InitializeMSG(Unit unit)
    {
        if (m_TargetingSO.Instantiate(unit) == null)
            Log.Error($"{Name} {GetType().Name}.InitializeMSG() Invalid Targeting SO");
    }

    protected override void WhenDestroyed() => m_TargetingSO.Destroy();
}
